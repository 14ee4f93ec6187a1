namespace Glyphora.Client.Features.Store;

/// <summary>
/// The tokens of the payments whose goods the player has got. The billing reports a payment until it hears that the
/// payment is finished, and the game may be killed before that.
/// </summary>
public static class GrantedPayments
{
    const string Key = "iap_granted";
    const int Kept = 100;

    /// <summary>Marks a payment. The mark is saved with whatever is granted in this frame.</summary>
    /// <returns>False if the payment was marked already.</returns>
    public static bool Add(string token)
    {
        var tokens = Json.Read<List<string>>(Stage.Settings.GetString(Key)) ?? [];
        if (tokens.Contains(token))
            return false;

        Stage.Settings.SetString(Key, Json.Write(tokens.Append(token).TakeLast(Kept)));
        return true;
    }
}
