namespace Overdrift.Game;

public static class MountConstant
{
    /// <summary>The player's cars by their ids.</summary>
    public enum MountType { BMW, AE86, F40, GTR, LBG, BNFLN, DZ, BJD, New }
}
