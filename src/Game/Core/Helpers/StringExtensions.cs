using System.Security.Cryptography;
using System.Text;

namespace Korvane.Game.Core;

/// <summary>Keeps short texts from a casual look. The cipher was broken long ago: nothing that matters may hide behind it.</summary>
public static class StringExtensions
{
    /// <summary>Eight bytes each. A text is read back only with those it was written with.</summary>
    public static byte[] CipherKey { get; set; } = "r1Ng*B3l"u8.ToArray();
    public static byte[] CipherVector { get; set; } = "9xGl0v3$"u8.ToArray();

    public static string Encrypt(this string text)
    {
        using var cipher = CreateCipher();
        return Convert.ToBase64String(cipher.EncryptCbc(Encoding.Unicode.GetBytes(text), CipherVector));
    }

    /// <summary>A text that was never encrypted comes back as it is.</summary>
    public static string Decrypt(this string text)
    {
        using var cipher = CreateCipher();
        try
        {
            return Encoding.Unicode.GetString(cipher.DecryptCbc(Convert.FromBase64String(text), CipherVector));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return text;
        }
    }

    private static DES CreateCipher()
    {
        var cipher = DES.Create();
        cipher.Key = CipherKey;
        return cipher;
    }
}
