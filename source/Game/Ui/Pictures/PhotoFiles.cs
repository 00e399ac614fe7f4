using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Overdrift.Game;

/// <summary>Photos of cars in the player's folder. They stay between runs, until the game's cars or their light change.</summary>
static class PhotoFiles
{
    public const string GARAGE_PATH = "carImg/garageCar_{0}.png", TOP_PATH = "carImg/topCar_{0}.png", Loading_PATH = "carImg/loadingCar_{0}.png";
    const string Folder = "carImg", Stamp = Folder + "/made-from.txt";
    const int LongestSide = 2048;

    /// <summary>All that is seen on a photo.</summary>
    static readonly string[] seen = ["Models/Car", "Templates/Car", "Templates/GarageObj", "Car"];

    public static string getPath(CameraType type) => type switch
    {
        CameraType.GARAGE => GARAGE_PATH,
        CameraType.TOP => TOP_PATH,
        CameraType.Loading => Loading_PATH,
        _ => "",
    };

    public static string NameOf(ulong id, CameraType type) => string.Format(CultureInfo.InvariantCulture, getPath(type), id);

    public static bool Exists(ulong id, CameraType type) => File.Exists(PlayerFiles.PathOf(NameOf(id, type)));

    /// <summary>Null when there is none, or only a damaged one.</summary>
    public static Texture? Read(ulong id, CameraType type)
    {
        string name = NameOf(id, type);
        try { return FileUtils.TryGetFileBytes(name, out byte[] bytes) ? Texture.Decode(bytes, LongestSide) : null; }
        catch (Exception e)
        {
            Log.Info($"{name} is taken anew: {e.Message}");
            return null;
        }
    }

    /// <summary>Forgets the photos of cars that look different now.</summary>
    public static void DropOutdated()
    {
        string now = StateOfCars(), stamp = PlayerFiles.PathOf(Stamp);
        try
        {
            if (File.Exists(stamp) && File.ReadAllText(stamp) == now) return;
            if (Directory.Exists(PlayerFiles.PathOf(Folder)))
                foreach (string photo in Directory.EnumerateFiles(PlayerFiles.PathOf(Folder), "*.png")) File.Delete(photo);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info($"old photos of cars stay: {e.Message}");
            return;
        }
        FileUtils.SaveDataToFile(Encoding.UTF8.GetBytes(now), Stamp);
    }

    /// <summary>Sizes and dates do: reading every model would cost more than the photos save.</summary>
    static string StateOfCars()
    {
        var text = new StringBuilder();
        foreach (var folder in seen.Select(place => new DirectoryInfo(Assets.FileOf(place))).Where(folder => folder.Exists))
            foreach (var file in folder.EnumerateFiles("*", SearchOption.AllDirectories).OrderBy(file => file.FullName, StringComparer.Ordinal))
                text.Append(CultureInfo.InvariantCulture, $"{Path.GetRelativePath(Assets.Folder, file.FullName)} {file.Length} {file.LastWriteTimeUtc.Ticks}\n");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }
}
