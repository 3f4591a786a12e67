/*
 * Draws every rectangle, plain or textured, as the same unit square through one WebGL2 program.
 * The constructor sets up program, vertex buffer and blending once, and later calls rely on that
 * state staying bound. Each draw then changes just the uniforms and, for a picture, the bound
 * texture. Bitmaps become textures in keep() and hold graphics memory until free().
 */
import type { Rect, Surface, Texture } from './Surface.ts';

/**
 * Pixels count down from the top left, clip space runs from -1 to 1 and upwards, so y is flipped.
 * On a canvas 1920 wide, x = 480 lands at -0.5. The corner doubles as the texture coordinate.
 */
const VERTEX = `#version 300 es
in vec2 a_pos;
uniform vec4 u_rect;
uniform vec2 u_canvas;
out vec2 v_at;
void main() {
  vec2 px = u_rect.xy + a_pos * u_rect.zw;
  gl_Position = vec4(px.x / u_canvas.x * 2.0 - 1.0, 1.0 - px.y / u_canvas.y * 2.0, 0.0, 1.0);
  v_at = a_pos;
}`;
/**
 * Opacity scales all four channels, not alpha alone, because colours are premultiplied.
 */
const FRAGMENT = `#version 300 es
precision mediump float;
in vec2 v_at;
uniform float u_opacity;
uniform bool u_solid;
uniform vec3 u_color;
uniform sampler2D u_tex;
out vec4 color;
void main() {
  color = (u_solid ? vec4(u_color, 1.0) : texture(u_tex, v_at)) * u_opacity;
}`;
/** Two triangles. */
const SQUARE = new Float32Array([0, 0, 1, 0, 0, 1, 0, 1, 1, 0, 1, 1]);

export class GpuSurface implements Surface {
  readonly #gl: WebGL2RenderingContext;
  readonly #uniforms;

  constructor(gl: WebGL2RenderingContext) {
    this.#gl = gl;
    const program = programOf(gl);
    const uniform = (name: string) => gl.getUniformLocation(program, name);
    this.#uniforms = {
      rect: uniform('u_rect'),
      canvas: uniform('u_canvas'),
      opacity: uniform('u_opacity'),
      solid: uniform('u_solid'),
      color: uniform('u_color'),
    };
    // biome-ignore lint/correctness/useHookAtTopLevel: no hook of React
    gl.useProgram(program);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, SQUARE, gl.STATIC_DRAW);
    const position = gl.getAttribLocation(program, 'a_pos');
    gl.enableVertexAttribArray(position);
    gl.vertexAttribPointer(position, 2, gl.FLOAT, false, 0, 0);
    gl.enable(gl.BLEND);
    gl.clearColor(0, 0, 0, 0);
    this.addUp(false);
    // Sets the viewport and u_canvas, by which the vertex shader divides. The program must already
    // be in use, since uniforms go to the current one.
    this.resize(this.width, this.height);
  }

  get width(): number {
    return this.#gl.canvas.width;
  }

  get height(): number {
    return this.#gl.canvas.height;
  }

  resize(width: number, height: number): void {
    Object.assign(this.#gl.canvas, { width, height });
    this.#gl.viewport(0, 0, width, height);
    this.#gl.uniform2f(this.#uniforms.canvas, width, height);
  }

  clear(): void {
    this.#gl.clear(this.#gl.COLOR_BUFFER_BIT);
  }

  addUp(on: boolean): void {
    // Covering scales what is there by 1 - alpha. In a dissolve at 0.3 and 0.7 that would give 0.7
    // + 0.3 * 0.3 = 0.79 and the picture would dip; adding gives 1.
    this.#gl.blendFunc(this.#gl.ONE, on ? this.#gl.ONE : this.#gl.ONE_MINUS_SRC_ALPHA);
  }

  keep(bitmap: ImageBitmap): Texture {
    const gl = this.#gl;
    const texture = gl.createTexture();
    // Read before close(), which sets both to 0. They stay the bitmap's own size even if the
    // texture is smaller, so layout does not change.
    const { width, height } = bitmap;
    gl.bindTexture(gl.TEXTURE_2D, texture);
    for (const side of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, side, gl.CLAMP_TO_EDGE);
    // The default minifying filter needs mipmaps, and without them the texture would sample as
    // black.
    for (const way of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, way, gl.LINEAR);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, shrunk(bitmap, gl.getParameter(gl.MAX_TEXTURE_SIZE)));
    bitmap.close();
    return {
      width,
      height,
      draw: (rect, opacity) => {
        gl.bindTexture(gl.TEXTURE_2D, texture);
        this.#draw(rect, opacity, false);
      },
      free: () => gl.deleteTexture(texture),
    };
  }

  fill(color: readonly [number, number, number], rect: Rect, opacity: number): void {
    this.#gl.uniform3f(this.#uniforms.color, ...color);
    this.#draw(rect, opacity, true);
  }

  #draw({ x, y, w, h }: Rect, opacity: number, solid: boolean): void {
    const gl = this.#gl;
    gl.uniform4f(this.#uniforms.rect, x, y, w, h);
    gl.uniform1f(this.#uniforms.opacity, opacity);
    gl.uniform1i(this.#uniforms.solid, Number(solid));
    gl.drawArrays(gl.TRIANGLES, 0, 6);
  }
}

/** A card leaves out what is too long for it, such as the words of a long ticker. */
function shrunk(bitmap: ImageBitmap, longest: number): TexImageSource {
  if (Math.max(bitmap.width, bitmap.height) <= longest) return bitmap;
  // Each side is capped by itself: with a limit of 8192, 20000 by 100 becomes 8192 by 100. Drawing
  // into a rectangle of the original proportions stretches it back, with less detail.
  const canvas = new OffscreenCanvas(Math.min(bitmap.width, longest), Math.min(bitmap.height, longest));
  canvas.getContext('2d')?.drawImage(bitmap, 0, 0, canvas.width, canvas.height);
  return canvas;
}

function programOf(gl: WebGL2RenderingContext): WebGLProgram {
  const program = gl.createProgram();
  for (const [kind, source] of [
    [gl.VERTEX_SHADER, VERTEX],
    [gl.FRAGMENT_SHADER, FRAGMENT],
  ] as const) {
    const shader = gl.createShader(kind);
    if (!shader) throw new Error('shader');
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    // Throwing here passes on the compiler's own message; linking would tell less.
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) || 'shader');
    gl.attachShader(program, shader);
  }
  gl.linkProgram(program);
  if (!gl.getProgramParameter(program, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(program) || 'link');
  return program;
}
