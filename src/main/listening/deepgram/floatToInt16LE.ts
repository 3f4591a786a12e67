/** Sound as cloud speech takes it. */
export function floatToInt16LE(samples: Float32Array): Buffer {
  const bytes = Buffer.alloc(samples.length * 2);
  for (const [index, sample] of samples.entries()) {
    const level = Math.min(1, Math.max(-1, sample));
    // Without the clamp a sample beyond 1 would make writeInt16LE throw; -1 becomes -32768 and 1
    // becomes 32767.
    bytes.writeInt16LE(Math.round(level * (level < 0 ? 32_768 : 32_767)), index * 2);
  }
  return bytes;
}
