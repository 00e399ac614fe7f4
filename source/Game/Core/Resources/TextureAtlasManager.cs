/*
 * Remembers which atlas paths were asked for and hands out their sprites by path and name. Both
 * loadAtlasSprite overloads register the path and then go through findSprite, which itself
 * registers nothing. Sprites does the actual lookup; _atlasDic only decides whether a path may be
 * searched.
 */
namespace Overdrift.Game;

/// <summary>Sprites by the atlas they belong to and their name in it.</summary>
public sealed class TextureAtlasManager : Singleton<TextureAtlasManager>
{
    public const string
        ATLAS_RACE_UI_PATH = "UI/Texture/RaceScene/RaceUI/raceUI",
        ICON_PATH = "UI/Texture/Icon",
        PROP_PATH = "UI/Texture/Icon/Icon",
        ATLAS_LADDER_PATH = "UI/Texture/MainScene/Ladder/manyPeople",
        ATLAS_SIGNIN_UI_PATH = "UI/Texture/MainScene/Main/signIn",
        ATLAS_LICENSE_UI_PATH = "UI/Texture/MainScene/License/license",
        ATLAS_GARAGE_UI_PATH_MOD = "UI/Texture/MainScene/Garage/Mod/ModAtlas",
        AILAS_ROLE_UI_PATH = "UI/Texture/MainScene/Role/RoleView",
        AILAS_ROLE_PHOTO_PATH = "UI/Texture/MainScene/Role/role",
        ATLAS_LEVEL_UI_PATH = "UI/Texture/MainScene/Level/chooseStageUI",
        ATLAS_LEVEL_PIC = "UI/Texture/MainScene/Level/stage_pic",
        ATLAS_MAIN_UI_ACHIEVEMENT = "UI/Texture/MainScene/Main/AchievementAtlas",
        ATLAS_GARAGE_UI_PATH = "UI/Texture/MainScene/Garage/garageAtlas",
        ATLAS_RACE_SMALLMAP = "UI/Texture/RaceScene/Base/smallMap",
        ATLAS_MAIN_UI_MAIN_VIEW = "UI/Texture/MainScene/Main/mainViewUI",
        ATLAS_GARAGE_DEBUG = "UI/Texture/MainScene/Garage/GarageDebugAtlas",
        ATLAS_PAY = "UI/Texture/Pay/pay",
        ATLAS_RACE_PVP = "UI/Texture/RaceScene/RacePVP/PVPRaceAtlas",
        ATLAS_ROOM_VIEW = "UI/Texture/MainScene/RoomView/RoomView",
        ATLAS_ROOM_VIEW_EXPRESSIONS = "UI/Texture/MainScene/RoomView/Expression";

    /// <summary>
    /// Only the keys are consulted; the collections are just held until deleteAtlas or clear.
    /// </summary>
    readonly Dictionary<string, IReadOnlyCollection<Sprite>> _atlasDic = [];

    /// <summary>Without a name it only loads the atlas.</summary>
    public Sprite? loadAtlasSprite(string path, string name)
    {
        _atlasDic.TryAdd(path, Sprites.Atlas(path));
        // The empty name stops here, so loading ahead logs no missing sprite.
        return name == "" ? null : findSprite(path, name);
    }

    /// <summary>Each name once, with null for what the atlas lacks.</summary>
    public Dictionary<string, Sprite?> loadAtlasSprite(string path, List<string> names)
    {
        var found = new Dictionary<string, Sprite?>();
        // The path is registered by the call for each name, so an empty list registers nothing.
        // Names a, a, b give two entries.
        foreach (string name in names)
            if (!found.ContainsKey(name)) found[name] = loadAtlasSprite(path, name);
        return found;
    }

    /// <summary>Only in an atlas that was asked for before.</summary>
    public Sprite? findSprite(string path, string name)
    {
        // Null without a log means the path is not registered; null with an error means the atlas
        // lacks the name.
        if (!_atlasDic.ContainsKey(path)) return null;
        if (Sprites.TryFind(path, name) is { } sprite) return sprite;
        Log.Error($"图片名:{name};在图集中找不到 ({path})");
        return null;
    }

    /// <summary>
    /// After this, findSprite gives null for the path until loadAtlasSprite registers it again.
    /// </summary>
    public void deleteAtlas(string path) => _atlasDic.Remove(path);
    public void clear() => _atlasDic.Clear();
}
