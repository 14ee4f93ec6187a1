using Glyphora.Client;
using Glyphora.Client.Features.Restore;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// The progress is restored on another machine: a fresh one, or one on which somebody else is in the midst of the same.
/// </summary>
sealed class MoveWay : Way
{
    const string Fresh = "to a fresh machine", Used = "to somebody else's machine";
    const string Address = "mover@example.com", NewMachine = "moved";
    const double Patience = 60;

    /// <summary>After so many seconds, the server has heard of what a start has brought.</summary>
    const double Settling = 5;

    public override string Name => "move";

    public override IReadOnlyList<string> FormsOf(string script) => [Used, Fresh];

    /// <summary>The billing of a machine knows what was bought there.</summary>
    protected override string[] Apart => ["owned"];

    static RestoreProgressManager Manager => RestoreProgressManager.Instance!;

    public override void Go(Comer player)
    {
        var session = player.Session;
        session.Start();
        session.Pass(Settling);
        if (!App.GetBehavior().MetaGameBehavior.SupportsRestoreProgression ||
            !ServerHandler.Instance.AllowServerConnection)
            return;

        SignIn(session);
        ServerHandler.Instance.RequestDataFlush(); // with what the last replies have brought
        session.PassUntilAnswered();
        var language = Localization.Instance.CurrentLanguage;
        session.Become(NewMachine);
        if (player.Form == Used)
            player.Other?.LeaveTo(session);
        session.Give("Language", language);
        session.Give(SetLangugeFromOS.PlayersChoice, 1);
        session.Start();
        SignIn(session);
        Wait(session, () => Manager.PreviousProgression != null);
        Manager.ConfirmImport(true);
        Wait(session, () => !RestoreProgressManager.HasPreviousProgression && App.Player.Properties.Imported);
    }

    public override void GoAtEase(Comer player)
    {
        player.Session.Start();
        player.Session.Pass(Settling);
        player.Session.Kill();
        player.Session.Start();
        player.GoHome(); // a restored player begins there
    }

    static void SignIn(Session session)
    {
        Wait(session, () => RestoreProgressManager.Instance != null && App.Player.Id != Client.Player.NoId);
        session.PassUntilAnswered();
        App.Player.Email = Address;
        Manager.OnEmailLogin(Address);
        Wait(session, () => Manager.LastMail != null);
        Manager.ConfirmVerificationCode(Manager.LastMail!.Code);
        Wait(session, () => Manager.IsLoggedIn);
        session.PassUntilAnswered();
    }

    static void Wait(Session session, Func<bool> condition)
    {
        if (!session.PassUntil(condition, Patience))
            throw new Failure($"The progress can't be restored. {session.Eyes.Visible()}");
    }
}
