/*
 * Turns texts into the hexadecimal digits of their UTF-8 bytes and back, and changes the order of
 * blocks in a byte array in place. The text methods catch every exception, log it and answer with
 * an empty text instead. EncryptData and DecryptData share reorder, and one undoes the other only
 * with the same block size and start.
 */
using System.Text;

namespace Overdrift.Game;

/// <summary>Texts as hexadecimal digits, and blocks of bytes in another order. Hides nothing from anybody who looks.</summary>
public static class EncryptUtil
{
    public static string SimpleEncrypt(string text)
    {
        try { return Convert.ToHexStringLower(Encoding.UTF8.GetBytes(text)); }
        catch (Exception e)
        {
            Log.Info($"[XTool] SimpleEncrypt Error! {e.Message}");
            return "";
        }
    }

    public static string SimpleDecrypt(string text)
    {
        try
        {
            var bytes = new byte[(text.Length + 1) / 2];
            // A lone last digit counts as a byte of its own: "abc" gives 0xAB and 0x0C.
            for (int i = 0; i < bytes.Length; i++) bytes[i] = Convert.ToByte(text.Substring(i * 2, Math.Min(2, text.Length - i * 2)), 16);
            return Encoding.UTF8.GetString(bytes);
        }
        catch (Exception e)
        {
            Log.Info($"[XTool] SimpleDecrypt Error! {e.Message}");
            return "";
        }
    }

    /// <summary>From the start on: the rest that fills no block first, then all blocks, the last one first.</summary>
    public static void EncryptData(byte[] data, int blockSize, int start) => reorder(data, blockSize, start, undo: false);
    public static void DecryptData(byte[] data, int blockSize, int start) => reorder(data, blockSize, start, undo: true);

    static void reorder(byte[] data, int blockSize, int start, bool undo)
    {
        int length = data.Length - start;
        // One block or less stays as it is, and so does the array when start lies beyond its end,
        // as length is then negative.
        if (blockSize < 1 || length <= blockSize) return;
        // Copied first, because the ranges read and written overlap within data.
        var old = data.AsSpan(start).ToArray();
        int blocks = length / blockSize, rest = length % blockSize;
        for (int i = 0; i <= blocks; i++)
        {
            bool isRest = i == blocks;
            // With ABCDEFG and blocks of 3, rest is 1: ABC goes to 4, DEF to 1 and G to 0, which
            // gives GDEFABC.
            int size = isRest ? rest : blockSize, plain = i * blockSize, mixed = isRest ? 0 : rest + (blocks - 1 - i) * blockSize;
            var (from, to) = undo ? (mixed, plain) : (plain, mixed);
            old.AsSpan(from, size).CopyTo(data.AsSpan(start + to));
        }
    }
}
