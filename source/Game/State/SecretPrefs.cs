/*
 * Seals texts with AES-GCM before Preferences stores them, and opens them again on reading. A
 * sealed entry is the mark followed by the Base64 of nonce, tag and cipher text; split cuts these
 * bytes for both Save and Get, so the two agree on the layout. Both need the key from findKey, and
 * when it gives null they only warn and leave the stored entry as it was.
 */
using System.Security.Cryptography;
using System.Text;

namespace Overdrift.Game;

/// <summary>Saved texts that nobody else may read, such as login tokens. Their key lies in a file of its own that only this user can open.</summary>
static class SecretPrefs
{
    const string KeyFile = "key", Mark = "protected:";
    const int KeyBytes = 32, NonceBytes = 12, TagBytes = 16;

    static byte[]? memoryKey;

    public static void Save(string key, string text)
    {
        if (text.Length == 0)
        {
            Preferences.Remove(key);
            return;
        }
        if (findKey() is not { } secret)
        {
            Log.Warning("the login is not kept: its key file cannot be used");
            return;
        }
        byte[] plain = Encoding.UTF8.GetBytes(text), sealedText = new byte[NonceBytes + TagBytes + plain.Length];
        // The parts are views into sealedText, so the nonce and the encryption write straight into
        // the array that is stored. Five bytes of text make 12 + 16 + 5 = 33.
        var (nonce, tag, cipher) = split(sealedText);
        RandomNumberGenerator.Fill(nonce.Span);
        using (var aes = new AesGcm(secret, TagBytes)) aes.Encrypt(nonce.Span, plain, cipher.Span, tag.Span);
        Preferences.Set(key, Mark + Convert.ToBase64String(sealedText));
    }

    /// <summary>Empty when there is none, or when it was sealed on another machine.</summary>
    public static string Get(string key)
    {
        string saved = Preferences.Text(key);
        if (saved.Length == 0) return "";
        // A text without the mark was stored in the clear. It is sealed on this reading, and
        // handed out even when no key can be had.
        if (!saved.StartsWith(Mark, StringComparison.Ordinal))
        {
            Save(key, saved);
            return saved;
        }
        if (findKey() is not { } secret)
        {
            Log.Warning("the saved login stays closed: its key file cannot be used");
            return "";
        }
        try
        {
            // Fewer than 28 bytes make split throw an ArgumentOutOfRangeException; a wrong key or
            // changed bytes fail the tag check in Decrypt. Both end in the catch below.
            var (nonce, tag, cipher) = split(Convert.FromBase64String(saved[Mark.Length..]));
            var plain = new byte[cipher.Length];
            using (var aes = new AesGcm(secret, TagBytes)) aes.Decrypt(nonce.Span, cipher.Span, tag.Span, plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is CryptographicException or FormatException or ArgumentException)
        {
            Log.Warning("a saved login can no longer be opened and is forgotten");
            Preferences.Remove(key);
            return "";
        }
    }

    static (Memory<byte> nonce, Memory<byte> tag, Memory<byte> cipher) split(Memory<byte> all)
        => (all[..NonceBytes], all[NonceBytes..(NonceBytes + TagBytes)], all[(NonceBytes + TagBytes)..]);

    /// <summary>Null when the file cannot be read or made; it is left alone then.</summary>
    static byte[]? findKey()
    {
        // Without a place for saves the key lasts only as long as the run.
        if (Launcher.Saves == null) return memoryKey ??= RandomNumberGenerator.GetBytes(KeyBytes);
        try { return readKey(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    static byte[] readKey()
    {
        string path = PlayerFiles.PathOf(KeyFile);
        // A file of any other length gets a new key, and texts sealed with the old one are then
        // forgotten by Get.
        if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KeyBytes } known) return known;
        byte[] key = RandomNumberGenerator.GetBytes(KeyBytes);
        Directory.CreateDirectory(PlayerFiles.Folder);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(key);
        return key;
    }
}
