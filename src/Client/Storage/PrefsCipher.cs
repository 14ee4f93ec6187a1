/*
 * Encrypts setting values with AES-GCM into Base64 text that holds nonce, tag and ciphertext in
 * that order; Parts defines this layout for both directions. CipherFor derives a key from the
 * setting's name and the secrets on first use and keeps the cipher. A value therefore can't be
 * deciphered under another name.
 */
using System.Security.Cryptography;
using System.Text;

namespace Glyphora.Client;

/// <summary>
/// Enciphers the values of settings. Each setting has its own secret key, made from the <see cref="Secrets"/>.
/// </summary>
sealed class PrefsCipher
{
    /// <summary>
    /// This feeds the key derivation, so another number would make stored values undecipherable.
    /// </summary>
    const int Iterations = 1000;
    const int NonceSize = 12;
    const int TagSize = 16;

    readonly Dictionary<string, AesGcm> ciphers = [];
    readonly Secrets secrets = Stage.One<Secrets>();

    public string Encipher(string key, string value)
    {
        var text = Encoding.Unicode.GetBytes(value);
        var result = new byte[NonceSize + TagSize + text.Length];
        var (nonce, tag, enciphered) = Parts(result);
        // GCM must not repeat a nonce under one key, so each call draws a new one, and equal
        // values give different texts.
        RandomNumberGenerator.Fill(nonce.Span);
        CipherFor(key).Encrypt(nonce.Span, text, enciphered.Span, tag.Span);
        return Convert.ToBase64String(result);
    }

    /// <summary>The value, or null when the text wasn't enciphered for this key with these secrets.</summary>
    public string? Decipher(string key, string stored)
    {
        var block = new byte[stored.Length];
        // An empty value still takes 12 + 16 = 28 bytes, so anything shorter can't come from
        // Encipher. PlayersSettings relies on the null to recognise plain texts.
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
        if (!ciphers.TryGetValue(key, out var cipher))
        {
            // The hash gives 32 hex digits as the password, from which PBKDF2 makes the 32 bytes
            // of an AES-256 key.
            var password = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key + secrets.Salt)));
            var salt = Encoding.UTF8.GetBytes(secrets.DerivationSalt);
            var secret = Rfc2898DeriveBytes.Pbkdf2(
                password, salt, Iterations, HashAlgorithmName.SHA256, outputLength: 32);
            ciphers[key] = cipher = new(secret, TagSize);
        }

        return cipher;
    }
}
