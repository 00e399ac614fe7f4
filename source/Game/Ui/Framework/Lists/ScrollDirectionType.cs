/*
 * Chooses the axis along which ScrollViewBase stacks its lines and scrolls.
 */
namespace Overdrift.Game;

public enum ScrollDirectionType { Horizontal, Vertical }
