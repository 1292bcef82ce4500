#!/usr/bin/env python3
"""Builds every sound of sounds.txt with sox and lame. Usage: python3 make-sounds.py [PART OF A NAME …]

Writes them into the assets and prints for each file: seconds, kilobytes, peak and loudest
fifth of a second (dB). How recipes are written stands in sounds.txt.
"""
import random
import re
import subprocess
import sys
import tempfile
import threading
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

HERE = Path(__file__).resolve().parent
TARGET = HERE.parents[2] / 'assets/ResourcesV300/sounds'
RATE = 44100
PEAK = -3.0         # dB, highest sample of every file
LOUD = -16.0        # dB, loudest fifth of a second that the levelling aims at
ROOM = .2           # every piece starts this much softer, for sox cuts off what is louder than full scale
RAW = ['-t', 'f32', '-r', str(RATE)]
DEGREES = {'C': 0, 'D': 2, 'E': 4, 'F': 5, 'G': 7, 'A': 9, 'B': 11}
CHORDS = {'': (0, 4, 7), 'm': (0, 3, 7), '6': (0, 4, 9), 'sus': (0, 5, 7), 'dim': (0, 3, 6),
          '7': (4, 7, 10), 'm7': (3, 7, 10), 'maj7': (4, 7, 11), '9': (4, 10, 14)}     # four-note chords leave the root to the bass
work = Path()       # folder of the pieces, set in main
made = {}           # sox arguments → finished piece and the lock that guards its making


def sox(*arguments):
    """Runs sox and returns what it reports; -R makes its noise the same in every build."""
    run = subprocess.run(['sox', '-R', *map(str, arguments)], capture_output=True, text=True)
    if run.returncode or 'clipped' in run.stderr:
        raise RuntimeError(f'sox … {" ".join(map(str, arguments))[-200:]}\n{run.stderr.strip()}')
    return run.stderr


def synth(line):
    """File with a tone or noise made by "synth LENGTH TYPE …"; ROOM is put before its first effect."""
    words = line.split()
    first = next((i for i, word in enumerate(words) if i > 2 and word.isalpha()), len(words))
    return piece(1, '-n', '>', *words[:first], 'vol', ROOM, *words[first:])


def piece(channels, *arguments):
    """File with the result of a sox command, '>' standing for the file; the same command is run only once."""
    key = (channels, *map(str, arguments))
    file, lock = made.setdefault(key, (work / f'{abs(hash(key))}.raw', threading.Lock()))
    with lock:
        if not file.exists():
            split = arguments.index('>')
            sox(*arguments[:split], *RAW, '-c', channels, file, *arguments[split + 1:])
    return file


def mix(files, channels=1, effects=()):
    """Sum of the files, without any change of level."""
    if len(files) == 1 and not effects:
        return files[0]
    inputs = [a for f in files for a in ('-v', 1, *RAW, '-c', channels, f)]
    return piece(channels, *(['-m'] if len(files) > 1 else []), *inputs, '>', *effects)


def fold(file, channels, end):
    """A loop: whatever rings on after its end (in samples) is laid over its beginning."""
    body = piece(channels, *RAW, '-c', channels, file, '>', 'trim', 0, f'{end}s')
    rest = piece(channels, *RAW, '-c', channels, file, '>', 'trim', f'{end}s')
    return mix([body, rest], channels)


# ---- notes ----

def pitch(note):
    """Semitones above the C of octave 0: C4 is 48, F#5 is 66, Bb3 is 46."""
    name, sign, octave = re.fullmatch(r'([A-G])([#b]?)(\d)', note).groups()
    return DEGREES[name] + {'#': 1, 'b': -1, '': 0}[sign] + 12 * int(octave)


def tone(instrument, note, length, volume):
    """A note as a file; note is a number of semitones, None for drums."""
    known = {'f': 440 * 2 ** ((note - 57) / 12) if note is not None else 0, 'l': length}

    def value(match):
        name, sign, number = match.groups()
        result = known[name] * float(number) if sign == '*' else known[name] + float(number or 0)
        return f'{result:.4f}'
    return mix([synth(re.sub(r'\{([fl])([*+]?)([\d.]*)\}', value, line)) for line in instruments[instrument]], effects=('vol', f'{volume:.2f}'))


def lay(events, channels=1):
    """Sounds at their places (in samples); each goes on the first track that is free."""
    tracks = []
    for start, file in sorted(events, key=lambda e: e[0]):
        data = file.read_bytes()
        track = next((t for t in tracks if t[0] <= start), None)
        if track is None:
            track = [0, []]
            tracks.append(track)
        track[1] += [bytes(4 * channels * (start - track[0])), data]
        track[0] = start + len(data) // (4 * channels)
    files = []
    for _, parts in tracks:
        files.append(Path(tempfile.mkstemp(suffix='.raw', dir=work)[1]))
        files[-1].write_bytes(b''.join(parts))
    return mix(files, channels)


def steps(text):
    """Notes written on a grid: (place, length, notes). '-' holds the note, '.' is silence, + joins a chord."""
    found = []
    for i, token in enumerate(text.split()):
        if token == '-':
            found[-1][1] += 1
        elif token != '.':
            found.append([i, 1, token.split('+')])
    return found


def play(instrument, seconds, text):
    """A short tune for an effect."""
    events = []
    for place, length, notes in steps(text):
        events += [(round(place * seconds * RATE), tone(instrument, pitch(n), length * seconds, 1)) for n in notes]
    return lay(events)


# ---- effects ----

def layer(line, dice):
    """The files of one line of a recipe."""
    times, line = re.fullmatch(r'(?:(\d+) x )?(.*)', line).groups()
    commands = []
    for _ in range(int(times or 1)):
        commands.append(re.sub(r'\{([\d.]+)~([\d.]+)\}', lambda m: f'{dice.uniform(float(m[1]), float(m[2])):.3f}', line))
    files = []
    for command in commands:
        word, *rest = command.split()
        if word == 'play':
            tune, _, after = ' '.join(rest[2:]).partition(' | ')
            files.append(mix([play(rest[0], float(rest[1]), tune)], effects=after.split()))
        else:
            files.append(synth(command))
    return files


def effect(name, lines):
    dice, files, after = random.Random(name), [], []
    for line in lines:
        if line.startswith('then '):
            after = line.split()[1:]
        else:
            files += layer(line, dice)
    return mix(files, effects=after), 1


# ---- music ----

def chord(name):
    """Root (0 to 11) and steps of a chord."""
    root, kind = re.fullmatch(r'([A-G][#b]?)(.*)', name).groups()
    return pitch(root + '0') % 12, CHORDS[kind]


class Song:
    def __init__(self, lines):
        options = dict(zip(*[iter(lines[0].split())] * 2))
        self.beat, self.swing, self.beats = 60 / float(options['tempo']), float(options['swing']), int(options['beats'])
        self.sections, self.order, self.after = {}, [], []
        for line in lines[1:]:
            word, *rest = line.split()
            if word == 'section':
                self.sections[rest[0]] = section = ([names.split(',') for names in rest[1:]], [])
            elif word == 'order':
                self.order = rest
            elif word == 'then':
                self.after = rest
            else:
                section[1].append(line)

    def place(self, bar, share=0.0):
        """Sample at which a part of a bar begins; swing moves the second half of each beat back."""
        beats = share * self.beats
        whole, rest = int(beats + 1e-6), beats - int(beats + 1e-6)
        half = .5 + self.swing
        rest = rest / .5 * half if rest < .5 else half + (rest - .5) / .5 * (1 - half)
        return round((bar * self.beats + whole + rest) * self.beat * RATE)

    @staticmethod
    def melody(text):
        """Written notes as (bar, place in the bar, length, note, force)."""
        for bar, cell in enumerate(text.split('|')):
            count = len(cell.split())
            for place, length, notes in steps(cell):
                for note in notes:
                    yield bar, place / count, length / count, pitch(note), 1.12 if place == 0 else 1

    @staticmethod
    def pattern(kind, signs, chords):
        """The same for strummed chords, a bass or drums."""
        low, signs = (0, signs) if kind == 'beat' else (pitch(signs[0]), signs[1:])
        for bar, names in enumerate(chords):
            row = signs[bar % len(signs)]
            for i, sign in enumerate(row):
                if sign in '.-':
                    continue
                place, length = i / len(row), len(re.match('.-*', row[i:])[0]) / len(row)
                root, degrees = chord(names[int(place * len(names))])
                if kind == 'bass':
                    step = {'1': 0, '3': next(d for d in degrees if 2 < d < 6), '5': 7, '6': 9, '7': 10, '8': 12}[sign]
                    yield bar, place, length, low + (root - low) % 12 + step, 1
                    continue
                notes = sorted(low + (root + d - low) % 12 for d in degrees) if kind == 'strum' else [None]
                for k, note in enumerate(notes):
                    yield bar, place + k * .004, length, note, {'X': 1.25, 'o': .6}.get(sign, 1)

    def line(self, text, chords):
        """A line of a section as a stereo file."""
        instrument, volume, side, kind, content = text.split(None, 4)
        hits = self.melody(content) if kind == 'notes' else self.pattern(kind, content.split(), chords)
        dice, events = random.Random(text), []
        for bar, place, length, note, force in hits:
            level = round(float(volume) * force * dice.choice((.92, 1, 1, 1.06)), 2)
            events.append((self.place(bar, place), tone(instrument, note, round(length * self.beats * self.beat, 3), level)))
        left, right = min(1, 1 - float(side)), min(1, 1 + float(side))
        return piece(2, *RAW, '-c', 1, lay(events), '>', 'remix', f'1v{left:.2f}', f'1v{right:.2f}')

    def render(self):
        """The whole song as a loop."""
        built = {name: mix([self.line(text, chords) for text in lines], 2) for name, (chords, lines) in self.sections.items()}
        bar, events = 0, []
        for name in self.order:
            events.append((self.place(bar), built[name]))
            bar += len(self.sections[name][0])
        return fold(mix([lay(events, 2)], 2, ('pad', 0, 2, *self.after)), 2, self.place(bar)), 2


# ---- reading, levelling, writing ----

def read(text):
    """Blocks of sounds.txt: a head line in the first column and the lines below it."""
    blocks, head = {}, None
    for line in text.splitlines():
        line = line.split(' #')[0].rstrip()
        if not line or line.startswith('#'):
            continue
        if not line.startswith(' '):
            head = line
            blocks[head] = []
        else:
            blocks[head].append(line.strip())
    return blocks


def level(file, channels, *effects):
    """Highest sample and loudest fifth of a second in dB; as in the ear, deep tones count less and bright ones more."""
    stats = sox(*RAW, '-c', channels, file, '-n', *effects, 'stats')
    heard = sox(*RAW, '-c', channels, file, '-n', *effects, 'gain', -12, 'highpass', 90, 'treble', 4, 1700, 'pad', 1.1, .2, 'stats', '-w', .2)
    return float(re.search(r'Pk lev dB +(\S+)', stats)[1]), 12 + float(re.search(r'RMS Pk dB +(\S+)', heard)[1])


def finish(name, file, channels, options):
    """Cuts silence, evens out the loudness and writes the file; every file has the same peak.

    A faint sound is pressed up by a limiter, by 10 dB at most (music by 5).
    """
    loop = 'loop' in options or channels == 2
    if 'loop' in options:
        file = fold(file, channels, round(float(options['loop']) * RATE))
    elif not loop:
        file = piece(channels, *RAW, '-c', channels, file, '>', 'reverse', 'silence', 1, 0, '-78d', 'reverse')
    length = file.stat().st_size / 4 / channels / RATE
    chain = ['fade', 't', '.002' if loop else '.001', f'{length:.4f}', '.002' if loop else f'{min(.02, length / 8):.4f}', 'gain', '-n', PEAK]
    push, most, wanted = 0, 10 if channels == 1 else 5, float(options.get('loud', LOUD))
    for _ in range(3):
        press = ['gain', '-n', -1, 'gain', '-l', f'{push:.1f}'] if push else []
        missing = wanted - level(file, channels, *press, *chain)[1]
        if missing < .5 or push == most:
            break
        push = min(push + missing, most)
    chain = press + chain
    target = TARGET / name
    target.parent.mkdir(parents=True, exist_ok=True)
    wave = work / 'finished' / f'{name}.wav'
    wave.parent.mkdir(parents=True, exist_ok=True)
    sox(*RAW, '-c', channels, file, '-b', 16, wave, *chain)
    if name.endswith('.ogg'):
        sox(wave, '-C', 2, target)
    else:
        subprocess.run(['lame', '--quiet', '-h', '--cbr', '--resample', '44.1', '-b', str(options.get('kbps', 64)), wave, target], check=True)
    return length, target.stat().st_size / 1000, *level(file, channels, *chain)


def build(item):
    head, lines = item
    name, *words = re.split(r'  +', head)
    options = dict((w.split() + [''])[:2] for w in words)
    file, channels = Song(lines).render() if lines[0].startswith('tempo') else effect(name, lines)
    return name, finish(name, file, channels, options)


if __name__ == '__main__':
    blocks = read((HERE / 'sounds.txt').read_text(encoding='utf-8'))
    instruments = {head.split()[1]: lines for head, lines in blocks.items() if head.startswith('instrument ')}
    sounds = {head: lines for head, lines in blocks.items() if not head.startswith('instrument ')}
    wanted = [(head, lines) for head, lines in sounds.items() if not sys.argv[1:] or any(word in head for word in sys.argv[1:])]
    with tempfile.TemporaryDirectory() as folder, ThreadPoolExecutor() as pool:
        work = Path(folder)
        print('seconds    kB   peak  loudest')
        for name, (seconds, size, peak, loudest) in pool.map(build, wanted):
            print(f'{seconds:7.2f} {size:5.0f} {peak:6.1f} {loudest:8.1f}  {name}', flush=True)
