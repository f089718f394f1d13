#!/usr/bin/env python3
"""Reads the tables named below and tells what does not fit; silent when all is well. Rows switched off are left out."""
import atexit, csv, datetime, glob, os, re
HERE = os.path.dirname(os.path.abspath(__file__))
# Table, then its cells in order: . switch, i integer, f number, d date, t text, l integers with # between, v voice line, - anything.
# ? may be empty, >N an id of table N. After | the cells that together stand only once, after = the cell whose rows stand together.
COLUMNS = '''
61 i . t t i i d? d? - i? | 0
62 i>61 . i t l?>2 l?>2 l?>2 t | 0 2
63 i>61 . i i>4 | 0 3
64 i . i i d | 0
65 i>2 i>64 . i?>9 i?>60 d - i?>97 | 0 1
66 . v f t t t?
67 i . i - d | 0
68 i>4 . i - - - - - - i?>58 i?>2 i? i | 0
69 i i i i
70 i>2 i t | 0 1
71 i . i>72
72 i . i>9 - i i
73 - . t t | 2
74 t l . t d? d? t?
75 i>46 . i t i t? i?>88
77 i>58 . i>71 i>71
78 i . i i>2 i i i? i t?
79 i . i>2 i i i i d? d? | 0
80 i . i>2 i f t t t? t i | 0
81 i . t i i>2 | 0
82 i>7 . v f t? t? t?
83 d i i?
85 t f
86 i i i
87 i>2 i t | 0 1
88 i . i>58 t - - l? i? | 0
89 i>88 . i i i - - i i
90 i . d d t d? i>23 i? | 0
91 i>88 . - i i?>9 i?>24 i? = 0
92 i>58 . i - - i>4 | 0
93 i>88 . - t = 0
94 i>58 . i i? d d i>4 i i? i? i? | 0 2
95 i>58 . i i i i l? i?>9 | 0 2 3 = 0
96 i>58 . i i i i>9 | 0 2 3 4 = 0
97 i . i i i i t i? d | 0
98 . v
99 i - l>100 d d | 0
100 i - f l?>18 i>9 | 0
101 i . i i?>19 d? d? | 0
102 i . l d? d? | 0
105 t f | 0
106 i i i i i i | 0
107 i>2 i t | 0 1
108 i - t t i i i | 0
111 i>13 . i i i? i>9 | 0
112 i>10 i? t? t? t? | 0
113 i? i? i? i? i? | 0
114 i - - d d? t i | 0
115 i - i>114 i?>9 i>4 i t t t i i?>23 i?>24 | 0
116 i . i t i i>9 i | 0
117 i? . d? d? t? l?>47 t? t? i? | 0
118 i . - i | 0
119 i . - i i>123 i | 0
120 i . t i i i i>9 i>58 | 0
121 i>58 . i t i>4 i i? i? i?>10 - - i?>124 i?>124 | 0 2
122 i . t i | 0
123 - . i t | 2
124 i . t i>58 i i d? | 0
125 i i f f l f | 0
126 i i i i i i f | 0
127 i i t i | 0 1
128 i t i | 0
129 i . t i>2 d? i t i i i i i | 0
130 i . f t t i>9 | 0
162 i . i t i | 0 2
163 i . t t t i t? d? - i? | 0
164 - . d? d? i>47 i>47 i
165 i . l>2 i>47 d d? i | 0
166 i i>13 t | 0
'''
KEY = {9: 2, 46: -1, 123: 2}  # where an id does not stand first
PARSE = {'i': int, 'f': float, 't': str, 'd': datetime.datetime.fromisoformat, 'l': lambda s: [int(x) for x in s.split('#')]}

def load(n):
    found = glob.glob(os.path.join(HERE, f'{n:03}-*.csv'))
    if not found: return None, None
    with open(found[0], encoding='utf-8', newline='') as f: rows = list(csv.reader(f))
    switch = rows[0].index('enabled') if 'enabled' in rows[0] else None
    return rows[0], [(k, r) for k, r in enumerate(rows[1:], 2) if r and (switch is None or r[switch] != '0')]

ids = {}
def known(n):
    """Ids of a table, of whoever wrote it; None when it is not there."""
    if n not in ids:
        rows = load(n)[1]
        ids[n] = None if rows is None else {r[KEY.get(n, 0)] for _, r in rows}
        if n == 46 and rows: ids[n].add('8')  # the stall of 114 sells without it
    return ids[n]

faults = []
atexit.register(lambda: faults and os._exit(1))
def tell(n, *what): faults.append(n); print(f'{n:03}', *what, flush=True)

voices = load(12)[1]
if voices is not None: voices = {f'voice_{r[0]}_{r[2]}_{r[3]}' for _, r in voices}
T = {}
for line in COLUMNS.strip().splitlines():
    cells, _, together = line.partition(' = '); cells, _, once = cells.partition(' | ')
    n, *kinds = cells.split(); n = int(n); head, T[n] = load(n); seen = {}; last = None; done = set()
    if head is None: tell(n, 'is missing'); T[n] = []; continue
    if len(head) != len(kinds): tell(n, 'has', len(head), 'columns, not', len(kinds)); continue
    for k, r in T[n]:
        if len(r) != len(head): tell(n, 'line', k, 'has', len(r), 'cells'); continue
        for name, cell, kind in zip(head, r, kinds):
            kind, _, to = kind.partition('>'); here = ('line', k, name + ':', cell)
            if kind in '-.': continue
            if cell == '':
                if '?' not in kind: tell(n, *here, 'is empty')
                continue
            if kind == 'v':
                if voices is not None and not cell.startswith('voice_droplet_') and cell.removesuffix('_adult') not in voices: tell(n, *here, 'is no line of 012')
                continue
            try: PARSE[kind[0]](cell)
            except ValueError: tell(n, *here, 'does not parse'); continue
            if to and known(int(to)) is not None:
                for x in cell.split('#'):
                    if x not in known(int(to)): tell(n, *here, f'is not in {int(to):03}')
        if once:
            key = tuple(r[int(c)] for c in once.split())
            if key in seen: tell(n, 'line', k, 'repeats line', seen[key])
            seen[key] = k
        if together:
            g = r[int(together)]
            if g != last and g in done: tell(n, 'line', k, 'stands apart from its group', g)
            last = g; done.add(g)

def check(n, k, cell, to):
    if known(to) is not None and cell not in known(to): tell(n, 'line', k, cell, f'is not in {to:03}')
gestures = {r[3] for _, r in T[80]}
for k, r in T[79]:
    if r[5] == '1' and r[6] not in gestures: tell(79, 'line', k, 'gesture', r[6], 'is not in 080')
    if r[5] == '2': check(79, k, r[6], 81)
for k, r in T[89]: check(89, k, r[2], 7 if r[3] == '1' else 10)
for k, r in T[78]:
    if r[4] == '4': check(78, k, r[7], 18)
for k, r in T[74]:
    check(74, k, r[1], {'resin': 34, 'main_scenario': 19}[r[0]])
    if r[3] == 'resin_main_epi':
        for x in r[6].split('#') if r[6] else []: check(74, k, x, 33)
for k, r in T[118]:
    if r[0] == '10': check(118, k, r[3], 4)
# every line of every bingo card has its prize; every stamp has its place on one card, in its order
lines = {}
for _, r in T[96]: lines.setdefault((r[0], r[2], r[3]), set()).add(int(r[4]))
for k, r in T[95]:
    if lines.get((r[0], r[2], r[3])) != set(range(1, 2 * int(r[4]) + 3)): tell(95, 'line', k, 'lacks prizes for lines in 096')
stamps = [x for _, r in T[99] for x in r[2].split('#')]
if sorted(stamps, key=int) != [r[0] for _, r in T[100]]: tell(99, 'does not hold every stamp of 100 once')
titles = {r[2] for _, r in load(9)[1] or [] if r[3] == '8'}
for k, r in T[100]:
    if titles and not r[3] and r[4] not in titles: tell(100, 'line', k, 'reward', r[4], 'for a whole part has no title')
