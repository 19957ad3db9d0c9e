import { expect, it } from 'vitest'
import { createDesignTools } from './design'

const { getDesignDomItemStyle } = createDesignTools()

it('turns the settings of a design template into the style of an element', () => {
  const line = [1, 'solid', '#eee']

  expect(
    getDesignDomItemStyle({
      fontSize: { value: 14 },
      gridGap: { value: '1.25' },
      color: { value: '#333' },
      cellName: { value: 'Title' },
      margin: { value: [0, 0, 10, 0] },
      border: { value: [line, line, line, [0.5, 'dashed', 'red']] },
      isShow: { value: false },
    }),
  ).toEqual({
    fontSize: '28rpx',
    gridGap: '2.5rpx',
    color: '#333',
    margin: '0rpx 0rpx 20rpx 0rpx',
    borderTop: '2rpx solid #eee',
    borderRight: '2rpx solid #eee',
    borderBottom: '2rpx solid #eee',
    borderLeft: '1rpx dashed red',
    display: 'none',
  })
})

it('leaves out what is shown anyway and what was never filled in', () => {
  expect(getDesignDomItemStyle({ isShow: { value: true }, width: { value: '' }, height: {}, color: null })).toEqual({})
})
