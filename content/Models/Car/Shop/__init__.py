"""Builds a whole car from its design: body, cabin, wheels and every part that can be swapped."""
