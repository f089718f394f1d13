#!/usr/bin/env python3
"""Reads the tables of the part "training" and the stories beside them, and tells what the client would stumble over.
Silent when all is well. The notation of the stories is described in ../stories/about.txt."""
import sys, csv, datetime, glob, os, re

HERE = os.path.dirname(os.path.abspath(__file__))
STORIES = os.path.join(HERE, '..', 'stories')
found = []

# ---- tables. One word a column: i whole number, f number, d date, t text, l whole numbers joined by "#", m either one, - not
# read; "?" may be empty; ">007" must be an id there (0 points nowhere). First word: the column that switches a row off, or *.
COLUMNS = {
27: '0 i i i i i>009', 28: '1 i i i>034 i t i i i i i i i i i i t t t', 29: '1 - i i>028 i>003 i', 30: '1 - i l>003 i',
31: '1 i>007 i l?>033 l?>033 i i', 32: '1 - i i i i l? l? l?', 33: '1 i i i i i i i i i>035 i>034 i>032 t i i>002 i>058 i',
34: '1 i i t i i i t? d? d? i i i i i i>027 i - l?>002 l?>007 l?>033 l?>033 l i>002 - i i t', 35: '1 - i i i t? l l?',
36: '1 - i i>007 i>033 i', 37: '0 i i>007 - i>003 f', 38: '* i - f', 39: '2 i i i t t i i i m i i', 40: '1 - i i>039 i i m i',
41: '1 - i i>039 i i i l? l? l?', 44: '* i f i', 55: '* i>002 i i t t t? i', 59: '* i>002 i t t t? i', 76: '1 i>007 i t t',
84: '* i>034 t d d', 109: '1 i i i', 110: '0 i i>002 i t'}
ID = {27: 1, 32: 2, 35: 2, 9: 2}        # the column with the id, where it is not the first
ONCE = (28, 31, 33, 34, 109)            # ids that stand only once

def say(where, text): found.append(f'{where}: {text}')
cache = {}
def read(n):
    if n not in cache:
        files = glob.glob(os.path.join(HERE, f'{n:03d}-*.csv'))
        cache[n] = list(csv.reader(open(files[0], newline='', encoding='utf-8')))[1:] if files else None
    return cache[n]
def on(n, row):
    off = COLUMNS[n].split()[0] if n in COLUMNS else '1'
    return off == '*' or row[int(off)] not in ('0', '')
def table(n): return [r for r in read(n) or [] if on(n, r)]
def ids(n): return {r[ID.get(n, 0)] for r in table(n)}
def parse(kind, cell):
    if kind == 'i': int(cell)
    elif kind == 'f': float(cell)
    elif kind == 'd': datetime.datetime.fromisoformat(cell)
    elif kind in 'lm': [int(x) for x in cell.split('#')]

for n, columns in COLUMNS.items():
    if read(n) is None: say(f'{n:03d}', 'is missing'); continue
    words = columns.split()[1:]; seen = set()
    for r in read(n):
        where = f'{n:03d} ' + ' '.join(r[:4])
        if len(r) != len(words): say(where, f'{len(r)} cells, not {len(words)}'); continue
        if not on(n, r): continue
        for c, (word, cell) in enumerate(zip(words, r)):
            kind, _, to = word.partition('>')
            if kind == '-': continue
            if cell == '':
                if '?' not in kind: say(where, f'cell {c} is empty')
                continue
            try: parse(kind[0], cell)
            except ValueError: say(where, f'cell {c}: {cell!r} does not parse'); continue
            if to and read(int(to)) is not None:
                for x in cell.split('#'):
                    if x != '0' and x not in ids(int(to)): say(where, f'{x} is not in {to}')
        if n in ONCE and r[0] in seen: say(where, 'stands twice')
        seen.add(r[0])

# ---- what no single column can tell
from collections import Counter, defaultdict
for card in ids(7):
    if card not in ids(31): say(f'031 {card}', 'no row for this card')
    if card not in {r[1] for r in table(37)}: say(f'037 {card}', 'the card gives no trait')
skills = {x for r in table(7) for x in r[6].split('#') if x}
for x in skills - ids(39): say(f'039 {x}', 'a card has this skill')
for r in table(39):
    if not any(e[2:4] == r[:2] for e in table(40)): say(f'040 {r[0]}', f'no effect on level {r[1]}')
lessons = defaultdict(list)
for r in table(28): lessons[r[2]].append(r[3])
constants = Counter(r[0] for r in table(44)); turns = Counter(r[2] for r in table(35))
for s in table(34):
    if sorted(lessons[s[0]]) != list('12345'): say(f'034 {s[0]}', 'wants one lesson of each kind')
    if s[15] != '22' and not constants[s[15]]: say(f'034 {s[0]}', f'no constants for {s[15]}')
    for part in range(1, 5):
        part = 1100 * part + int(s[15])
        if turns[str(part)] < 11: say(f'034 {s[0]}', f'part {part} wants at least 11 turns')
rewards = {r[1] for r in table(27)}
for s in table(34):
    if s[14] not in rewards: say(f'034 {s[0]}', f'reward group {s[14]} is empty')
if len(read(38) or []) != 45: say('038', 'wants 45 rows')
want = {1: 15, 2: 15, 3: 12, 4: 15, 5: 15, 6: 12, 7: 8, 8: 44, 9: 36, 10: 11, 11: 31, 12: 19, 13: 36, 14: 39, 15: 10, 16: 13, 17: 39, 18: 81,
        19: 22, 20: 26, 21: 57, 100: 18}
for place, n in want.items():
    if constants[str(place)] != n: say(f'044 {place}', f'{constants[str(place)]} values, not {n}')
used = {x for r in table(34) for c in (19, 20) for x in r[c].split('#')} | {x for r in table(31) for c in (2, 3) for x in r[c].split('#')}
for r in table(33):
    if r[0] not in used: say(f'033 {r[0]}', 'no card and no spot has this episode')
    if r[12] == '3' and not re.search(r' \d+$', r[11]): say(f'033 {r[0]}', 'title wants a blank and a number')
for c in ids(2):
    if int(c) <= 21:
        for n, kinds in ((55, 15), (59, 3), (110, 6)):
            k = {tuple(r[1:3]) if n == 55 else r[1] if n == 59 else r[2] for r in table(n) if r[1 if n == 110 else 0] == c}
            if len(k) != kinds: say(f'{n:03d} {c}', f'{len(k)} of {kinds} kinds')
voices = {f'voice_{r[0]}_{r[2]}_{r[3]}' for r in read(12) or []}
for r in table(76):
    for v in r[2:4]:
        if voices and v.replace('_adult', '') not in voices: say(f'076 {r[0]}', f'{v} is not in 012')

# ---- stories
FACES = {f'{f}{n}' for f in 'normal smile laugh shy trouble angry cry surprise sleep cold'.split() for n in ('', '01')} | {'trouble02', 'angry02'}
BODY = {'idle_basic', 'idle_pose01', 'ac_koutei01', 'ac_koutei02', 'ac_hitei01', 'ac_hitei02', 'ac_jushin01', 'ac_jushin02', 'ac_jushin03', 'ac_relax01',
        'tere_off', 'tere_on', 'tere_mimi_on', 'tere_hoppe_on'}
LESSONS = ['咒文', '星象', '藥草', '飛行', '儀禮']; STATES = ['平穩', '不錯', '絕佳', '著涼', '受傷']
EFFECTS = set('flowerpiece flashlight kinkira kiri moya rain_hard rain_soft elevator storm snow hinoko aurora hanabi hanabi2 memai suityu'.split())
MARKS = set('angry ase bikuri kiduki kira onpu ooase question shock tameiki laughter heart'.split())
COMMANDS = {'Title': 'Show title subTitle;MissionShow', 'Live2D': 'Show filename systemName pos time layer;Move systemName pos time;'
    'Anim systemName animationName;Expression systemName expressionName tere;Scale systemName size time;Layer systemName layer;Close systemName time;AllClose time',
    'Chara': 'Show filename systemName pos time showOption;Move systemName pos time;Scale systemName size time;Change systemName filename newSystemName;'
    'Close systemName time showOption;ShowFront systemName;CloseExcept systemName time;HightLight systemName', 'Chat': 'Show chatTitle icon voiceName charaSystemName chat;On;Off',
    'Image': 'Show filename systemName pos fadeType time layer anchoredPos;Move systemName pos time;Shadow systemName value time;Scale systemName size time;'
    'Change systemName filename layer;Layer systemName layer;Close systemName fadeType time delayTime;StillOn;StillOff', 'Other': 'Touch;Wait time;EndScript',
    'Effect': 'Show filename systemName pos layer charaSystemName;Stop systemName immediateStop;Shake time shakeDistance;CharaShake charaSystemName time shakeDistance;'
    'CharaJump charaSystemName;Vibration;ForceChangeLayer systemName addLayer', 'Music': 'BGMPlay filename time;BGMStop time;SE filename;Voice filename;StopSE time',
    'Selection': 'Show paramName message1 message2 message3 showRandom;Probability paramName message1 prob1 message2 prob2 message3 prob3 paramCode coefficient',
    'Condition': 'Param paramName', 'IkuCondition': 'EpiRead epiId;Status paramType paramCode minVal maxVal', 'IkuGet': 'Status paramType paramCode value', 'IkuGoTurn': 'Turn turnNum'}
COMMANDS = {f'{g}.{c.split()[0]}': c.split()[1:] for g, cs in COMMANDS.items() for c in cs.split(';')}
names = {r[2] for r in table(2)} | set('燈絨 霜刺 苔石 墨獺 餘燼 雲豚'.split())

def number(x): return re.fullmatch(r'-?\d+(\.\d+)?', x) is not None
def state(a):        # 咒文 0 40, 狀況 不錯, 特質 7, 插曲 20101
    return a and ((a[0] in LESSONS + ['精神'] and len(a) > 1 and all(map(number, a[1:]))) or (a[0] == '狀況' and a[1:] and a[1] in STATES)
        or (a[0] == '特質' and len(a) == 2 and a[1] in ids(3)) or (a[0] == '插曲' and len(a) == 2 and a[1] in ids(33)))
def bracket(a, place):
    w, a = a[0], a[1:]
    if w == 'bg': return a == ['off'] or (len(a) == 2 and a[1] in '0123')
    if w in ('music', 'sound', 'voice', 'picture'): return len(a) == 1
    if w == 'wait': return len(a) == 1 and number(a[0])
    if w in ('tap', 'title', 'end'): return not a
    if w == 'effect': return a[0] in EFFECTS and a[1:] in ([], ['off'])
    if w == 'mark': return a[0] in names and a[1] in MARKS
    if w in ('shake', 'jump'): return not a or a[0] in names
    if w == 'answer': return len(a) == 1
    return place == 'training' and w in ('get', 'if') and state(a)

def story(name, head, steps):
    place = head.get('place', 'scene'); labels = set(); goes = set(); asked = set(); stage = set(); options = 0
    cast = dict(x.split('=') for x in head.get('cast', '').split())
    for word in head:
        if word not in ('title', 'sub', 'place', 'cast'): say(name, f'head word {word}')
    for x in cast:
        if x not in names: say(name, f'nobody is called {x}')
    for line in steps:
        wrong = lambda why: say(name, f'{why}: {line}')
        body, arrow, to = line.partition(' -> ') if not line.startswith('-> ') else ('', '->', line[3:])
        goes |= set(to.split())
        if line[0] != '*' and options:
            if not 2 <= options <= 3: wrong('two or three answers before')
            options = 0
        if not body: continue
        if body[0] == '=': labels.add(body[2:]); continue
        if body[0] == '?':
            a = body.split(); asked.add(a[1])
            if not a[1].isdigit() or a[2:3] not in ([], ['chance']): wrong('question')
        elif body[0] == '*':
            options += 1; text = re.sub(r' \d+%$', '', body[2:])
            if len(text) > 9: wrong('long answer')
        elif body[0] == '[':
            a = body.strip('[]').split()
            if body[-1] != ']' or not bracket(a, place): wrong('do not know')
            if a[0] == 'answer' and a[1] not in asked: wrong('never asked')
        elif body[0] in '+->':
            a = body[2:].split()
            if a[0] not in names | {'all'}: wrong('who')
            elif body[0] == '+': stage.add(a[0])
            elif a[0] == 'all': stage.clear()
            elif a[0] not in stage: wrong('is not there')
            elif body[0] == '-': stage.remove(a[0])
            for x in a[1:]:
                if x not in FACES | BODY | {'left', 'middle', 'right'} and not re.fullmatch(r'[\d.]+#[\d.]+', x): wrong('do not know ' + x)
        elif body[0] == '!':
            a = re.findall(r'(?:[^\s"]|"[^"]*")+', body[2:])
            if a[0] not in COMMANDS: wrong('no such command')
            else:
                for x in a[1:]:
                    if x.split('=')[0] not in COMMANDS[a[0]]: wrong('no such field ' + x)
        elif '：' in body:
            who, _, text = body.partition('：'); who, _, act = who.partition('（')
            for x in act.strip('）').split():
                if x not in FACES | BODY and not x.startswith('voice='): wrong('do not know ' + x)
            speakers = who.split('＝')[-1].split('＋')
            for x in speakers:
                if x not in names | {'', '我', '？？？'}: wrong('who')
                if act and x not in stage: wrong('is not there to be seen')
            rows = text.split('／')
            if len(rows) > 2 or max(map(len, rows)) > 18 or not text: wrong('too long')
        else: wrong('do not know')
    for x in goes - labels - {'end'}: say(name, f'no place called {x}')
    for x in labels - goes: say(name, f'nothing leads to {x}')

scripts = {}
for path in sorted(glob.glob(os.path.join(STORIES, '*.txt'))):
    name = os.path.basename(path)[:-4]
    if name == 'about': continue
    top, _, text = open(path, encoding='utf-8').read().partition('\n\n')
    top = [l for l in top.split('\n') if l[0] != '#']
    rows = [[w.strip() for w in l[5:].split('|')] for l in top if l.startswith('row: ')] or [[name]]
    for row in rows:
        fill = lambda s: re.sub(r'\{(\d+)\}', lambda m: row[int(m[1])] if int(m[1]) < len(row) else say(row[0], f'word {m[1]} is missing') or '', s)
        head = dict(fill(l).split(': ', 1) for l in top if not l.startswith('row: '))
        if row[0] in scripts: say(row[0], 'stands twice')
        scripts[row[0]] = head
        story(row[0], head, [l for l in fill(text).split('\n') if l and l[0] != '#'])
for r in table(33):
    s = scripts.get(f'iku_epi_{r[0]}')
    if s is None: say(f'033 {r[0]}', 'has no script')
    elif s.get('title') != r[11]: say(f'033 {r[0]}', f'is called {s.get("title")} in its script')

print('\n'.join(found), end='\n' if found else '')
sys.exit(bool(found))
