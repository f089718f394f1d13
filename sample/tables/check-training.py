#!/usr/bin/env python3
"""Reads the tables of the part "training" and tells what the client would stumble over.
Silent when all is well."""
import sys, csv, datetime, glob, os, re

HERE = os.path.dirname(os.path.abspath(__file__))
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
        own = 1100 * part + 100 + int(s[0])
        part = own if turns[str(own)] else 1100 * part + int(s[15])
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

print('\n'.join(found), end='\n' if found else '')
sys.exit(bool(found))
