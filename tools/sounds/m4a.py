"""Makes the .m4a that Apple's phones play from a baked .ogg, with the same number of samples.

AAC comes in blocks of 1,024 samples, and its first and last block are blurred by the silence around them. So the
encoder gets a margin on both sides, which in a loop holds the loop's other end, and the file's edit list tells the
player which samples are the sound."""
import struct, subprocess, tempfile, wave
from pathlib import Path

BLOCK = 1024                # samples; the encoder itself puts one block of silence in front
MARGIN = 2 * BLOCK
KILOBITS = {1: 80, 2: 96}   # a second, by the number of channels


def with_margins(ogg, loops, path):
    """Writes the samples as a wave for the encoder. Returns their number without margins, the rate and the channels."""
    subprocess.run(['oggdec', '-Q', '-o', path, ogg], check=True)
    with wave.open(str(path)) as source:
        form = source.getparams()
        samples = source.readframes(form.nframes)
    size = MARGIN * form.nchannels * form.sampwidth
    before, after = (samples[-size:], samples[:size]) if loops else (bytes(size), bytes(size))
    with wave.open(str(path), 'wb') as target:
        target.setparams(form)
        for part in (before, samples, after):
            target.writeframes(part)
    return form.nframes, form.framerate, form.nchannels


def cut_margins(path, length):
    """Rewrites the one entry that the encoder has put into the edit list: how many samples play, and from where."""
    data = bytearray(path.read_bytes())
    one_entry = b'elst' + struct.pack('>II', 0, 1)
    struct.pack_into('>II', data, data.rindex(one_entry) + len(one_entry), length, BLOCK + MARGIN)
    path.write_bytes(data)


def convert(sounds):
    """Takes rows of (.ogg, whether it loops, stamp). One encoder serves them all, as starting it costs more than a
    short sound does. Killed half-way, it leaves nothing behind under the name of an .m4a."""
    with tempfile.TemporaryDirectory() as folder:
        inputs, outputs, halves = [], [], []
        for number, (ogg, loops, stamp) in enumerate(sounds):
            source, half = Path(folder) / f'{number}.wav', ogg.with_suffix('.half')
            length, rate, channels = with_margins(ogg, loops, source)
            # Large reads and no search for the format save a third of the time.
            inputs += ['-f', 'wav', '-max_size', '65536', '-probesize', '32', '-i', source]
            # Noise substitution is off: the decoder would invent other noise on each side of a loop's seam.
            outputs += ['-map', str(number), '-c:a', 'aac', '-aac_coder', 'fast', '-aac_pns', '0',
                        '-b:a', f'{KILOBITS[channels]}k', '-metadata', f'comment=made={stamp}',
                        '-movie_timescale', str(rate), '-f', 'ipod', half]
            halves.append((half, length))
        subprocess.run(['ffmpeg', '-nostdin', '-v', 'error', '-y', '-filter_threads', '1', *inputs, *outputs], check=True)
    for half, length in halves:
        cut_margins(half, length)
        half.rename(half.with_suffix('.m4a'))
