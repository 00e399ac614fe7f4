"""What every model script stands on: building meshes, shading them, writing .glb files, looking at them."""
