document.title = '珠心算'
