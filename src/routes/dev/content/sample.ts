/** A goods description, with what its writer must not be able to do. */
export const html = `
  <h3>关于面料</h3>
  <p style="color: #8a5a2b">新疆长绒棉，<b>水洗不变形</b>。<a href="https://example.com/cotton">了解更多</a></p>
  <img src="/media/photo/sneaker.sky.front.svg" width="1200" height="600">
  <table border="1"><tr><th>尺码</th><th>肩宽</th><th>衣长</th></tr><tr><td>M</td><td>44</td><td>68</td></tr></table>
  <img src="data:," onerror="document.title = '脚本'" alt="">
  <p style="position: fixed; top: 0; right: 0; width: 99vw; margin: 0; text-align: right" onclick="document.title = '脚本'">盖不住页面</p>
  <form><input name="password"><button>请输入密码</button></form>`
