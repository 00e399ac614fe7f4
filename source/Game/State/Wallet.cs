namespace Overdrift.Game;

/// <summary>Counts of everything the player can hold. What is not in it counts as 0. It tells of each change: nobody needs to save it.</summary>
public sealed class Wallet : Dictionary<UserConstant.PropType, int>
{
    public event Action? Changed;

    public new int this[UserConstant.PropType type]
    {
        get => this.GetValueOrDefault(type);
        set
        {
            if (TryGetValue(type, out int before) && before == value) return;
            base[type] = value;
            Changed?.Invoke();
        }
    }

    /// <summary>A server's account of the player, which is not to be saved for its own sake.</summary>
    public void Show(UserConstant.PropType type, int count) => base[type] = count;

    /// <summary>More than it can count it does not hold.</summary>
    public void Change(UserConstant.PropType type, int by) => this[type] = (int)Math.Min((long)this[type] + by, int.MaxValue);

    /// <summary>What a save names. Things that the game does not know any more are gone, debts forgiven.</summary>
    /// <param name="things">Rows of the table of things: it may name more than the code does.</param>
    public static Wallet Of(Dictionary<string, int> saved, IReadOnlyList<PropData> things)
    {
        var wallet = Empty();
        foreach (var (name, count) in saved)
            if (Enum.TryParse(name, out UserConstant.PropType type) && (Enum.IsDefined(type) || things.Any(thing => thing._id == type))) wallet[type] = Math.Max(count, 0);
        return wallet;
    }

    /// <summary>A new player has nothing.</summary>
    public static Wallet Empty() => new()
    {
        [UserConstant.PropType.EXTRACT_SCROLL] = 0,
        [UserConstant.PropType.CLIP] = 0,
        [UserConstant.PropType.GOLD] = 0,
        [UserConstant.PropType.MOD] = 0,
        [UserConstant.PropType.WHEEL_SCROLL] = 0,
        [UserConstant.PropType.CAR_GTR] = 0,
        [UserConstant.PropType.CAR_LBG] = 0,
        [UserConstant.PropType.CAR_BNFLN] = 0,
        [UserConstant.PropType.CAR_DZ] = 0,
        [UserConstant.PropType.CAR_BJD] = 0,
        [UserConstant.PropType.CAR_BWM] = 0,
        [UserConstant.PropType.CAR_AE86] = 0,
        [UserConstant.PropType.ROLE_SHL] = 0,
        [UserConstant.PropType.ROLE_ZYX] = 0,
        [UserConstant.PropType.ROLE_GIRL] = 0,
        [UserConstant.PropType.CAR_SCROLL] = 0,
        [UserConstant.PropType.WEEK_CARD] = 0,
        [UserConstant.PropType.MONTH_CARD] = 0,
        [UserConstant.PropType.ROLE_LZX] = 0,
        [UserConstant.PropType.DIAMOND] = 0,
        [UserConstant.PropType.ROOM_CARD] = 0,
    };
}
