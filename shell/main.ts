import { start } from './core/start.ts'
import './style/index.css'

start().catch(error => {
  console.error(error)
  document.body.classList.add('failed')
})
