namespace Glyphora.Client.Features.Clubs;

/// <summary>Counts how often the player has taken another name or picture, and when.</summary>
static class ProfileChanges
{
    public static void CountName()
    {
        App.Player.Properties.LifetimeProfileNameChanges++;
        LeaguesTracker.LastNameChange = DateTimeCheat.ServerNow;
    }

    public static void CountPicture()
    {
        App.Player.Properties.LifetimeProfileAvatarChanges++;
        LeaguesTracker.LastAvatarChange = DateTimeCheat.ServerNow;
    }

    /// <returns>Whether the name has changed. An empty name changes nothing.</returns>
    public static bool Rename(string name)
    {
        var me = ClubKit.DAO.MyProfile;
        if (string.IsNullOrWhiteSpace(name) || name == me.Name)
            return false;

        me.Name = name;
        CountName();
        return true;
    }
}
