using System.Security.Cryptography;
using System.Text;

namespace Glyphora.Client.Storage;

/// <summary>
/// Enciphers each value with a key of its own. What the keys are made from is drawn at the first start and kept
/// beside the settings, readable by this user alone.
/// </summary>
sealed class PrefsCipher
{
    const int Iterations = 1000;
    const int NonceSize = 12;
    const int TagSize = 16;

    readonly Dictionary<string, AesGcm> ciphers = [];
    readonly SettingsStore secrets = Stage.OpenStore("secrets.json");
    readonly string salt;
    readonly byte[] derivationSalt;
    bool areKept;

    public PrefsCipher()
    {
        areKept = secrets.HasKey("salt") && secrets.HasKey("derivation_salt");
        if (!areKept)
        {
            secrets.SetString("salt", RandomNumberGenerator.GetHexString(32));
            secrets.SetString("derivation_salt", RandomNumberGenerator.GetHexString(32));
        }

        try
        {
            KeepSecrets();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // the next save of the settings tries again, and tells
        }

        salt = secrets.GetString("salt");
        derivationSalt = Encoding.UTF8.GetBytes(secrets.GetString("derivation_salt"));
    }

    /// <summary>
    /// Comes before every save of the settings, in case the disk was full at first: what is enciphered with lost secrets
    /// is lost, too.
    /// </summary>
    public void KeepSecrets()
    {
        if (areKept)
            return;

        secrets.Save();
        secrets.Save(); // leaves a copy
        areKept = true;
    }

    public string Encipher(string key, string value)
    {
        var text = Encoding.Unicode.GetBytes(value);
        var result = new byte[NonceSize + TagSize + text.Length];
        var (nonce, tag, enciphered) = Parts(result);
        RandomNumberGenerator.Fill(nonce.Span);
        CipherFor(key).Encrypt(nonce.Span, text, enciphered.Span, tag.Span);
        return Convert.ToBase64String(result);
    }

    /// <summary>The value, or null when this text was not made for this key with these secrets.</summary>
    public string? Decipher(string key, string stored)
    {
        var block = new byte[stored.Length];
        if (!Convert.TryFromBase64String(stored, block, out var length) || length < NonceSize + TagSize)
            return null;

        var (nonce, tag, enciphered) = Parts(block.AsMemory(0, length));
        var text = new byte[enciphered.Length];
        try
        {
            CipherFor(key).Decrypt(nonce.Span, enciphered.Span, tag.Span, text);
            return Encoding.Unicode.GetString(text);
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
    }

    static (Memory<byte> Nonce, Memory<byte> Tag, Memory<byte> Enciphered) Parts(Memory<byte> block) =>
        (block[..NonceSize], block[NonceSize..(NonceSize + TagSize)], block[(NonceSize + TagSize)..]);

    AesGcm CipherFor(string key)
    {
        var password = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key + salt)));
        if (!ciphers.TryGetValue(password, out var cipher))
        {
            var secret = Rfc2898DeriveBytes.Pbkdf2(
                password, derivationSalt, Iterations, HashAlgorithmName.SHA256, outputLength: 32);
            ciphers[password] = cipher = new AesGcm(secret, TagSize);
        }

        return cipher;
    }
}
