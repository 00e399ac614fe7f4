using System.Security.Cryptography;
using System.Text;

namespace Overdrift.GameServer;

/// <summary>What players have said, until enough others have spoken.</summary>
sealed class Voices(string key)
{
    public const string Path = "voice/", Script = "api/upload_chatvoice.php";
    /// <summary>Eleven seconds that no packing makes smaller.</summary>
    public const int Longest = 700_000;
    const int Kept = 100;

    readonly Dictionary<int, string> clips = [];
    int last;

    /// <summary>Its number; 0 for a clip without the right signature.</summary>
    public int Keep(string sign, string text)
    {
        string wanted = Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(text + key)));
        if (text.Length is 0 or > Longest || !CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(sign), Encoding.ASCII.GetBytes(wanted))) return 0;
        lock (clips)
        {
            clips[++last] = text;
            clips.Remove(last - Kept);
            return last;
        }
    }

    public string? Find(int number)
    {
        lock (clips) return clips.GetValueOrDefault(number);
    }

    /// <summary>0 for what is no address of a clip.</summary>
    public static int NumberOf(string address) => int.TryParse(address[(address.LastIndexOf('/') + 1)..], out int number) && address.Contains('/' + Path) ? number : 0;
}
