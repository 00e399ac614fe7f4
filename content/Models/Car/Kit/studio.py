"""A photo studio: loads finished files as the game does and takes pictures of them."""
import math

import bpy
import numpy
from mathutils import Vector

numpy.bool = bool    # Blender's importer still asks for it

VIEWS = dict(    # camera, target, lens
    front=((4.6, -6.2, 1.5), (0, -.05, .55), 50), rear=((4.4, 6.4, 1.9), (0, .05, .55), 50),
    side=((9, 1.2, 1.0), (0, 0, .6), 58), nose=((0, -8, 1.0), (0, 0, .62), 58), tail=((0, 8, 1.3), (0, 0, .62), 58),
    high=((3.4, -4.6, 3.2), (0, -.1, .5), 42), chase=((0, 7.2, 2.4), (0, 0, .75), 38),
    bonnet=((1.9, -4.2, 1.7), (.3, -1.4, .6), 50), door=((3.6, -.2, 1.5), (.6, 0, .65), 38), boot=((1.9, 4.6, 1.4), (.3, 1.7, .65), 50))


def load(path):
    before = set(bpy.data.objects)
    bpy.ops.import_scene.gltf(filepath=str(path))
    for m in bpy.data.materials:
        if not m.node_tree: continue
        shader = m.node_tree.nodes.get('Principled BSDF')
        if not shader: continue
        name = m.name.split('.')[0]
        if name in ('paint', 'accent', 'mask'): shader.inputs['Clearcoat'].default_value = 1
        if name in ('light', 'tail'): shader.inputs['Emission Strength'].default_value = 4
    return [o for o in bpy.data.objects if o not in before]


def light():
    """Dark glossy floor and three long lamps, whose reflections show every dent."""
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.cycles.use_denoising = False
    scene.cycles.max_bounces = 3
    scene.cycles.sample_clamp_indirect = 1.5
    scene.cycles.caustics_reflective = False
    scene.view_settings.view_transform = 'Filmic'
    scene.view_settings.look = 'High Contrast'
    scene.view_settings.exposure = .2
    world = scene.world = bpy.data.worlds.new('sky')
    world.use_nodes = True
    nodes, links = world.node_tree.nodes, world.node_tree.links
    place, split, ramp = (nodes.new(f'ShaderNode{k}') for k in ('TexCoord', 'SeparateXYZ', 'ValToRGB'))
    remap = nodes.new('ShaderNodeMapRange')
    remap.inputs[1].default_value = -1
    ramp.color_ramp.elements[0].position, ramp.color_ramp.elements[0].color = .42, (.03, .035, .045, 1)
    ramp.color_ramp.elements.new(.52).color = (.10, .12, .16, 1)
    ramp.color_ramp.elements[-1].color = (.35, .42, .55, 1)
    links.new(place.outputs['Generated'], split.inputs[0])
    links.new(split.outputs['Z'], remap.inputs[0])
    links.new(remap.outputs[0], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Background'].inputs['Color'])
    for at, size, power, color in (((0, -.5, 5), (1.6, 7), 460, (1, 1, 1)), ((5, -4, 2.4), (1, 5), 300, (1, .93, .85)), ((-5, 4, 2.6), (1, 5), 340, (.85, .93, 1))):
        lamp = bpy.data.lights.new('lamp', 'AREA')
        lamp.shape, (lamp.size, lamp.size_y), lamp.energy, lamp.color = 'RECTANGLE', size, power, color
        holder = bpy.data.objects.new('lamp', lamp)
        holder.location = at
        holder.rotation_euler = (Vector((0, 0, .5)) - Vector(at)).to_track_quat('-Z', 'Y').to_euler()
        scene.collection.objects.link(holder)
    bpy.ops.mesh.primitive_plane_add(size=60)
    floor = bpy.data.materials.new('floor')
    floor.use_nodes = True
    shader = floor.node_tree.nodes['Principled BSDF']
    shader.inputs['Base Color'].default_value = (.05, .055, .065, 1)
    shader.inputs['Roughness'].default_value = .28
    bpy.context.object.data.materials.append(floor)


def shoot(path, view, width=640, height=370, samples=24):
    scene = bpy.context.scene
    at, target, lens = VIEWS[view] if isinstance(view, str) else view
    if not scene.camera:
        scene.camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
        scene.collection.objects.link(scene.camera)
    scene.camera.data.lens = lens
    scene.camera.location = at
    scene.camera.rotation_euler = (Vector(target) - Vector(at)).to_track_quat('-Z', 'Y').to_euler()
    scene.render.resolution_x, scene.render.resolution_y, scene.render.filepath = width, height, str(path)
    scene.cycles.samples = samples
    bpy.ops.render.render(write_still=True)


def show_light_only():
    """Shows the stored ambient light in place of the materials."""
    for o in bpy.data.objects:
        if o.type != 'MESH' or not o.data.color_attributes: continue
        m = bpy.data.materials.new('light only')
        m.use_nodes = True
        nodes = m.node_tree.nodes
        nodes.clear()
        color, emission, out = (nodes.new(f'ShaderNode{k}') for k in ('VertexColor', 'Emission', 'OutputMaterial'))
        color.layer_name = o.data.color_attributes[0].name
        m.node_tree.links.new(color.outputs[0], emission.inputs[0])
        m.node_tree.links.new(emission.outputs[0], out.inputs[0])
        for i in range(len(o.data.materials)): o.data.materials[i] = m


def sheet(paths, out, columns=2):
    """Joins pictures of one size into one."""
    tiles = []
    for path in paths:
        image = bpy.data.images.load(str(path))
        w, h = image.size
        tiles.append(numpy.array(image.pixels[:]).reshape(h, w, 4))
    while len(tiles) % columns: tiles.append(numpy.zeros_like(tiles[0]))
    rows = [numpy.concatenate(tiles[i:i + columns], 1) for i in range(0, len(tiles), columns)]
    pixels = numpy.concatenate(rows[::-1], 0)
    image = bpy.data.images.new('sheet', pixels.shape[1], pixels.shape[0])
    image.pixels = pixels.ravel()
    image.filepath_raw, image.file_format = str(out), 'PNG'
    image.save()
