#!/usr/bin/env python3
"""Reads the tables of the part "core" and tells what the client would stumble over: required cells that are
empty, numbers and dates that do not parse, ids twice, references that point nowhere (also into the tables of
the other parts, when they are there). Silent when all is well."""
import csv, datetime, glob, os, sys

HERE = os.path.dirname(os.path.abspath(__file__))
# One word a column. i whole number, f number, d date, t text, l whole numbers joined by "#", - not read; a "?" after it: may
# be empty. ">007" or ">007,010": must be an id there (0 points nowhere and is fine). An "=" before a table's words: its ids
# (the columns with "!") stand only once.
COLUMNS = {
0: '- - f', 1: '=- i! i i d?', 2: '=i! i t t i t t t t t t i i t?', 3: '=i! i t t i i i i i t i d?',
4: '=i! i t t? t? i i d? d? i? - i?', 5: 'i i>004 i i i? f? i? i? i? i?', 6: '- i i>007 i i i f',
7: '=i! i t i>002 i i l?>039 i i i l l l l l l i t i i i d? i? i? i? i? i? i?', 8: '- i i>007 i>034 i>033 i',
9: '- i i i i?>004 i?>007 - i?>047 i?>048 i i?>097 i?>129 i?>163',
10: '=i! i t i>002 i i i i i i i i>043 i?>043 t - t t t i t i d? t?', 11: '=i! i i i i', 12: 'i>002 i i i t i i?>097',
13: '=i! i i t i i i - d? d? t t t? i?>009 i? i? t? - - i?', 14: '- i i i i i>009', 15: '- i i i i', 16: '- i i>010 i>003 i',
17: 'i i - t i?', 18: '=i! i t t f? i?', 19: '=i! i i t i>018 i i>009 d? - i?>101 t?', 20: '=i! i t i>002',
21: '=i! i i t i>002 i>007 i i>009 i?>058', 22: '=i!>010 i t i>002 i i>009', 23: '=i! i - i?>058 d l? l?>002 t?',
24: '=i! i t i>058 i>004 i i i>009 i d? d? d?', 25: '=i! i t i d? d? i t? t t t? i?>075 i? t? t? i t? t? t? t?',
26: '=i! i i>025 t i - - - - i i - i t i?>009 - i? i?>004 i? i?', 42: '=i! i t i i - - - - d? d? - - l?>102 t?',
43: 'i i i t t i t', 45: '=i! i! i t t i i i? i? i>009 - - - - d? i?>009 i?', 46: '=i! i i i>009 l>004 i t t t - d? d? - i>075',
47: '=i! i t t i? t? d? i?', 48: '=i! i - t t i - - i>009', 49: '- i i>043 i i? i? i? i? f? i? l? l? l? l?>003 l?>002 l? l? i?',
50: '=i!>010 i l l - - t', 51: '- i i>010 i i>003 i', 52: 't i f t t t?', 53: 'i>007 i i i t', 54: 'd d? i i i?', 56: '=i! - i>009 i>009 i?>009 d? i?>009',
57: 'i>058 i i i i - - i i?', 58: '=i! i t d d d - i? l? t?', 60: '=i! i t i>002 i i>009 i'}
ID = {9: 2, 5: 1}                       # the column with the id, where it is not the first
OFF = {5: 0, 17: 0, 39: 2, 45: 2}       # the column that switches a row off, where it is not the second
ALL_ON = {0, 1, 11, 15, 54, 56}         # no such column

found = []
def say(table, row, text): found.append(f'{table:03d} {row}: {text}')
cache = {}
def read(n):
    if n not in cache:
        files = glob.glob(os.path.join(HERE, f'{n:03d}-*.csv'))
        with open(files[0], newline='', encoding='utf-8') if files else open(os.devnull) as f: cache[n] = list(csv.reader(f))[1:] if files else None
    return cache[n]
def on(n, row): return n in ALL_ON or row[OFF.get(n, 1)] not in ('0', '')
def ids(n):
    rows = read(n)
    return None if rows is None else {r[ID.get(n, 0)] for r in rows if on(n, r)}
def number(kind, text):
    if kind == 'i': int(text)
    elif kind == 'f': float(text)
    elif kind == 'd': datetime.datetime.fromisoformat(text)
    elif kind == 'l': [int(x) for x in text.split('#')]

def points(n, where, text, to):
    known = set()
    for t in to.split(','):
        k = ids(int(t))
        if k is None: return
        known |= k
    for x in text.split('#'):
        if x not in ('', '0') and x not in known: say(n, where, f'{x} is not in {to}')

for n, columns in COLUMNS.items():
    rows = read(n)
    if rows is None: found.append(f'{n:03d} is missing'); continue
    once = columns[0] == '='; words = columns.lstrip('=').split(); seen = set()
    for r in rows:
        where = f'{r[0]} {r[ID.get(n, 1)]}' if n in (5, 9) else ' '.join(r[:2]) if n == 45 else r[0]
        if len(r) != len(words): say(n, where, f'{len(r)} cells, not {len(words)}'); continue
        if not on(n, r): continue
        for c, (word, cell) in enumerate(zip(words, r)):
            kind, _, to = word.partition('>')
            if kind[0] == '-' : continue
            if cell == '':
                if '?' not in kind: say(n, where, f'cell {c} is empty')
                continue
            try: number(kind[0], cell)
            except ValueError: say(n, where, f'cell {c}: {cell!r} does not parse'); continue
            if to: points(n, where, cell, to)
        key = tuple(r[c] for c, w in enumerate(words) if '!' in w)
        if once and key in seen: say(n, where, 'twice')
        seen.add(key)

# what no single column can tell
def table(n): return [r for r in read(n) or [] if on(n, r)]
if len(table(0)) < 66: say(0, 'all', 'fewer than 66 rows')
for r in table(9):
    cell = {'1': 4, '2': 5, '7': 7, '8': 8, '9': 10, '10': 12, '11': 11}.get(r[3])
    if cell and not r[cell]: say(9, r[2], f'kind {r[3]} without its id')
    if r[3] == '3': points(9, r[2], r[0], '010')
for r in table(57): points(57, r[0], r[2], '007' if r[3] == '1' else '010')
for r in table(45):
    if r[6] in ('1', '2', '3') and r[7]: points(45, r[0], r[7], '034' if r[6] == '1' else '042')
cap = {1: 0, 2: 0, 3: 0, 4: 0}
for r in table(7): cap[int(r[4])] = max(cap[int(r[4])], int(r[8]) + 5 * int(r[9]))
if max(cap.values()) > len(table(11)): say(11, 'all', f'ends below level {max(cap.values())}')
if [int(r[0]) for r in table(11)] != list(range(1, len(table(11)) + 1)): say(11, 'all', 'levels with gaps')
forms = {}
for r in table(10): forms.setdefault(int(r[3]), []).append(r)
for who in range(1, 22):
    if len(forms.get(who, [])) < 5: say(10, who, 'fewer than the five forms that the hint window shows')
asked = ids(50) or set()
for r in table(10):
    if r[0] not in asked: say(10, r[0], 'has no row in 050')
    if '【' not in r[2]: say(10, r[0], 'name without 【】')
levels = {(r[2], r[3]) for r in table(49)}
for r in table(43):
    if '#' in r[4] and (r[0], r[2]) not in levels: say(43, f'{r[0]} level {r[2]}', 'has no effect in 049')
parts = [r[4] for r in table(18)]
if len(set(parts)) != sum(a != b for a, b in zip(parts, [''] + parts)): say(18, 'all', 'the chapters of a part do not stand together')
print('\n'.join(found)) if found else None
sys.exit(bool(found))
