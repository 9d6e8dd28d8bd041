/*
 * Wraps text into lines, draws each page of them as SVG, renders it to PNG and puts the picture on
 * a PDF page of nearly the same proportions.
 */
import { PDFDocument } from 'pdf-lib'
import { Resvg } from '@resvg/resvg-js'
import { FileAnswer } from '../services'

const [width, height, margin, lineHeight] = [1240, 1754, 100, 46]
/**
 * (1754 - 200) / 46 rounds down to 33 lines.
 */
const linesOnPage = Math.floor((height - 2 * margin) / lineHeight)
const lineLength = 44

/**
 * The ampersand goes first, or it would be escaped again inside the entity for the less-than sign.
 */
const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

function drawPage(lines: string[]) {
  const texts = lines.map(
    (line, index) =>
      `<text x="${margin}" y="${margin + (index + 1) * lineHeight}" font-size="24" font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif">${escape(line)}</text>`,
  )
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#fff"/>${texts.join('')}</svg>`
  return new Resvg(svg).render().asPng()
}

/** A document with the lines. The pages are pictures, so that the file needs no Chinese font of its own. */
export async function makePdf(title: string, lines: string[]) {
  // Cuts 100 characters into 44, 44 and 12. The u flag keeps surrogate pairs whole, and an empty
  // line, which has no match, stays as a blank one.
  const wrapped = [title, '', ...lines].flatMap(
    line => line.match(new RegExp(`.{1,${lineLength}}`, 'gu')) ?? [''],
  )
  const document = await PDFDocument.create()
  for (let start = 0; start < wrapped.length; start += linesOnPage) {
    const page = document.addPage([595, 842])
    const picture = await document.embedPng(drawPage(wrapped.slice(start, start + linesOnPage)))
    page.drawImage(picture, { width: 595, height: 842 })
  }
  return new FileAnswer('application/pdf', await document.save())
}
