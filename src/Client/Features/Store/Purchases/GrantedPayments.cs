namespace Glyphora.Client.Features.Store;

/// <summary>
/// The tokens of the payments whose goods the player has. The billing reports a payment until it hears that it is
/// finished, and a kill can come between.
/// </summary>
public static class GrantedPayments
{
    const string Key = "iap_granted";
    const int Kept = 100;

    /// <summary>Marks a payment. The mark is saved with whatever is granted in this frame.</summary>
    /// <returns>False when it had the mark already.</returns>
    public static bool Add(string token)
    {
        var tokens = Json.Read<List<string>>(Stage.Settings.GetString(Key)) ?? [];
        if (tokens.Contains(token))
            return false;

        Stage.Settings.SetString(Key, Json.Write(tokens.Append(token).TakeLast(Kept)));
        return true;
    }
}
