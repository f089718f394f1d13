#!/usr/bin/env python3
"""Copies shared drawings into the templates, after a change in paper.svg and the like:
<!--from FILE-->...<!--end--> in a template holds what it refers to. Prints the templates that changed.
With --check it changes none, and fails if it would."""
import os, re, sys

LOOK = os.path.dirname(os.path.abspath(__file__))
FOLDERS = 'creatures figures scenes things widgets'.split()

def read(path):
    with open(os.path.join(LOOK, path), encoding='utf-8') as f: return f.read()

def pieces(text):
    """The elements on the top level, each with the ids in it."""
    out, depth, start = [], 0, 0
    for m in re.finditer(r'<!--.*?-->|<(/?)[\w:]+(?:[^>"]|"[^"]*")*?(/?)>', text, re.S):
        if m[0].startswith('<!--'): continue
        if not depth: start = m.start()
        depth += 0 if m[2] else -1 if m[1] else 1
        if not depth: out.append((set(re.findall(r'\bid="([^"]+)"', text[start:m.end()])), text[start:m.end()]))
    return out

def sync(writes):
    changed = False
    BLOCK = r'<!--from ([\w.]+\.svg)[^>]*-->.*?<!--end-->'
    refs = lambda s: {(a or c, bool(b or d)) for a, b, c, d in re.findall(r'href="#([\w-]*)(&?)|url\(#([\w-]*)(&?)', s)}
    done = set()
    def one(path):
        nonlocal changed
        if path in done: return
        done.add(path); folder = os.path.dirname(path); old = read(path)
        near = lambda f: f'{folder}/{f}' if folder and os.path.exists(os.path.join(LOOK, folder, f)) else f
        files = dict.fromkeys(re.findall(BLOCK, old, re.S))
        if not files: return
        own = re.sub(BLOCK, '', old, flags=re.S); have = set(re.findall(r'\bid="([^"]+)"', own)); stock = []
        for f in files:
            one(near(f)); t = read(near(f)); t = t[t.index('<defs>') + 6:t.rindex('</defs>')]
            stock += [(f, i, p) for i, p in pieces(re.sub(BLOCK, '', t, flags=re.S))]
        used, todo = set(), refs(own)
        while todo:
            name, start = todo.pop()
            for k, (f, ids, p) in enumerate(stock):
                if k not in used and (name or f != 'paper.svg') and any(i == name or start and i.startswith(name) for i in ids - have): used.add(k); todo |= refs(p)
        def block(m): return f'<!--from {m[1]}-->\n' + ''.join(p + '\n' for k, (f, _, p) in enumerate(stock) if f == m[1] and k in used) + '<!--end-->'
        new = re.sub(BLOCK, block, old, flags=re.S)
        if new == old: return
        changed = True
        if writes:
            with open(os.path.join(LOOK, path), 'w', encoding='utf-8') as f: f.write(new)
        print(path if writes else f'{path}: sync.py would change it')
    for folder in ('', *FOLDERS):
        for f in sorted(os.listdir(os.path.join(LOOK, folder))):
            if f.endswith('.svg'): one(os.path.join(folder, f))
    return changed

if __name__ == '__main__':
    checks = '--check' in sys.argv
    if sync(writes=not checks) and checks: sys.exit(1)
