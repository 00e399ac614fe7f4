"""Writes .glb files: children keep their order, names may repeat, the same input gives the same bytes."""
import json
import struct
from dataclasses import dataclass, field
from pathlib import Path

import numpy as np

FLOAT, BYTE, SHORT, INT = 5126, 5121, 5123, 5125
VERTICES, INDICES = 34962, 34963


@dataclass
class Node:
    name: str
    children: list = field(default_factory=list)
    mesh: object = None
    at: tuple = None
    turn: tuple = None


def to_gltf(points):
    """(x, -f, z) as built in Blender to (x, z, f): y up, looking along +z."""
    return np.stack([points[:, 0], points[:, 2], -points[:, 1]], 1)


class Writer:
    def __init__(self, palette):
        self.palette, self.names = palette, list(palette)
        self.used, self.meshes, self.buffer = {}, {}, bytearray()
        self.json = dict(asset=dict(version='2.0', generator='Overdrift model kit'), scene=0, scenes=[dict(nodes=[0])],
                         nodes=[], meshes=[], materials=[], accessors=[], bufferViews=[], buffers=[])

    def accessor(self, data, component, kind, target, **more):
        self.buffer.extend(b'\0' * (-len(self.buffer) % 4))
        self.json['bufferViews'].append(dict(buffer=0, byteOffset=len(self.buffer), byteLength=data.nbytes, target=target))
        self.buffer.extend(data.tobytes())
        view = len(self.json['bufferViews']) - 1
        self.json['accessors'].append(dict(bufferView=view, componentType=component, count=len(data), type=kind, **more))
        return len(self.json['accessors']) - 1

    def material(self, index):
        if index not in self.used:
            name = self.names[index]
            m = self.palette[name]
            entry = dict(name=m.name or name, pbrMetallicRoughness=dict(
                baseColorFactor=[*m.color, m.alpha], metallicFactor=m.metallic, roughnessFactor=m.roughness))
            if m.alpha < 1: entry['alphaMode'] = 'BLEND'
            if m.glow: entry['emissiveFactor'] = m.glow
            self.used[index] = len(self.json['materials'])
            self.json['materials'].append(entry)
        return self.used[index]

    def primitive(self, surface, index):
        part = surface.where(surface.materials == index)
        points = np.round(to_gltf(part.points.reshape(-1, 3)), 5) + 0.
        normals = to_gltf(part.normals.reshape(-1, 3))
        normals = np.round(normals * 1000).astype(int)
        normals[~normals.any(1)] = 0, 1000, 0   # slivers have none
        colors = np.clip(np.round(part.colors.reshape(-1, 3) * 85) * 3, 0, 255).astype(int)
        keys = np.concatenate([np.round(points * 1e5).astype(int), normals, colors], 1)
        _, first, corner = np.unique(keys, axis=0, return_index=True, return_inverse=True)
        triangles = corner.reshape(-1, 3)
        start = triangles.argmin(1)
        triangles = np.stack([triangles[np.arange(len(triangles)), (start + k) % 3] for k in range(3)], 1)
        triangles = triangles[np.lexsort(triangles.T[::-1])].ravel()
        points = points[first].astype(np.float32)
        normals = normals[first].astype(np.float32)
        normals[~normals.any(1)] = (0, 1, 0)  # a triangle without area has none of its own
        normals /= np.linalg.norm(normals, axis=1, keepdims=True)
        colors = np.concatenate([colors[first], np.full((len(first), 1), 255)], 1).astype(np.uint8)
        short = len(first) < 65536
        return dict(attributes=dict(
            POSITION=self.accessor(points, FLOAT, 'VEC3', VERTICES, min=points.min(0).tolist(), max=points.max(0).tolist()),
            NORMAL=self.accessor(normals, FLOAT, 'VEC3', VERTICES),
            COLOR_0=self.accessor(colors, BYTE, 'VEC4', VERTICES, normalized=True)),
            indices=self.accessor(triangles.astype(np.uint16 if short else np.uint32), SHORT if short else INT, 'SCALAR', INDICES),
            material=self.material(index))

    def mesh(self, node):
        """Nodes that show the same surface share it in the file."""
        if id(node.mesh) not in self.meshes:
            self.meshes[id(node.mesh)] = len(self.json['meshes'])
            used = np.unique(node.mesh.materials).tolist()
            self.json['meshes'].append(dict(name=node.name, primitives=[self.primitive(node.mesh, m) for m in used]))
        return self.meshes[id(node.mesh)]

    def add(self, node):
        index = len(self.json['nodes'])
        entry = dict(name=node.name)
        self.json['nodes'].append(entry)
        if node.at: entry['translation'] = [round(c, 5) for c in node.at]
        if node.turn: entry['rotation'] = node.turn
        if node.mesh is not None and len(node.mesh):
            entry['mesh'] = self.mesh(node)
        children = [self.add(child) for child in node.children]
        if children: entry['children'] = children
        return index

    def save(self, path):
        self.buffer.extend(b'\0' * (-len(self.buffer) % 4))
        self.json['buffers'] = [dict(byteLength=len(self.buffer))]
        text = json.dumps(self.json, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        path = Path(path)
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(struct.pack('<4sII', b'glTF', 2, 28 + len(text) + len(self.buffer))
                         + struct.pack('<I4s', len(text), b'JSON') + text
                         + struct.pack('<I4s', len(self.buffer), b'BIN\0') + self.buffer)


def write(path, root, palette):
    """Writes a tree of nodes with the materials of a palette."""
    writer = Writer(palette)
    writer.add(root)
    writer.save(path)
