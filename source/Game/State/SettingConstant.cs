/*
 * Holds the language choice, where CHINESE is 0 and ENGLISH 1.
 */
namespace Overdrift.Game;

public static class SettingConstant
{
    public enum LanguageType { CHINESE, ENGLISH }
}
