using System.Reflection;

namespace Overdrift.Game;

/// <summary>A text that belongs to one value of a choice, such as the path of a request.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class EnumDescriptionAttribute(string description) : Attribute
{
    public string Description => description;
}

public static class EunmAtrribute
{
    /// <summary>Nothing when the value has no text.</summary>
    public static string GetDescribe(Enum value)
        => value.GetType().GetField(value.ToString())?.GetCustomAttributes<EnumDescriptionAttribute>().LastOrDefault()?.Description ?? "";
}
