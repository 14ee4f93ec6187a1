/*
 * Shows either the chat or the log of the player's club and sends what the player writes. Bus
 * events, button clicks and server answers lead to SetTextBlock, which turns the club's data into
 * lines, lets Write match them with the notes already there, arranges the layout and then scrolls.
 * A sent message waits in unsentMessages, shown after the confirmed lines, until OnMessageResponse
 * removes it or marks it as failed for the retry button. Faces are left to OnLateUpdate, which
 * runs through the notes when the view has moved or the lines were written anew.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The club's chat or its log, with the newest line in view, and a field to write in.</summary>
public sealed class LeaguesUIChatView : Component
{
    /// <summary>When a line comes, the view follows it if the reader is this near to the end.</summary>
    const float NearTheEnd = 80;

    readonly List<Message> unsentMessages = [];

    /// <summary>A note for each line.</summary>
    List<ChatNote> chatTextBlock = [];
    ScrollView view = null!;
    Flow lines = null!;
    Engine.TextField textInput = null!;
    /// <summary>
    /// Each is named for the list it is shown with, not the one it leads to: chatsButton stands
    /// there during the chat and carries the log's picture.
    /// </summary>
    RoundButton chatsButton = null!, logsButton = null!;
    PushButton sendButton = null!, retryButton = null!;
    Label nothingYet = null!;
    bool showingChat = true, blockSendMessages;
    int guildId;
    /// <summary>
    /// The offset at which the notes were last asked to draw their faces.
    /// </summary>
    float facesAt = -1;

    bool HasFailed => unsentMessages.Exists(message => message.HasFailed);

    public static void Add(Flow page)
    {
        var chat = new LeaguesUIChatView();
        var window = page.Room("Lines");
        window.Add(new Mask { Softness = new(0, 18) });
        chat.view = window.Add(new ScrollView());
        chat.view.Content.Add(new Fit { Width = false });
        chat.lines = new(chat.view.Content, isColumn: true, gap: 18) { Layout = { Padding = new(14, 18, 14, 18) } };
        chat.nothingYet = window.Pin("Empty", default, new(760, 140)).Add(new Label("", Theme.Skin.OnDark(42)));

        page.Push(out chat.retryButton, Tone.Alert, "retry_upper", "RETRY", chat.OnRetryMessage, height: 96)
            .Row(gap: 16, height: 112, content: row =>
            {
                chat.chatsButton = Switch("ToLog", "clubs/log");
                chat.logsButton = Switch("ToChat", "clubs/chat");
                row.Field(out chat.textInput, "chat_hint", "Say hello…", Guild.LongestMessage, width: 1)
                    .Push(out chat.sendButton, Tone.Primary, "send_upper", "SEND", chat.SendChatMessage, 210, 108, 40);
                chat.textInput.Object.Add(new LayoutItem { Flexible = 1 });

                RoundButton Switch(string name, string picture)
                {
                    var button = row.Put(name, 104, 104).Add(new RoundButton { Picture = picture });
                    button.Clicked += chat.ToggleChatsLogs;
                    return button;
                }
            });
        page.Place.Add(chat);
    }

    public void SetTextBlock(bool toEnd = false)
    {
        // Measured before Write, because new notes move the end away from the reader. With a
        // MostOffset of 1000, an offset of 920 or more follows the newest line.
        toEnd |= view.Offset >= view.MostOffset - NearTheEnd;
        var club = DAO.MyGuild;
        Write(club == null ? [] : showingChat ? FormatChatMessages(club) : FormatLogMessages(club));
        // LeaguesUI_MyClubTabsNotifs counts the lines after this one as unread. An empty chat
        // gives null and leaves the stored line alone.
        if (club?.Chat.LastOrDefault() is { } last)
            Stage.Settings.SetString(LeaguesUI_MyClubTabsNotifs.LeaguesChatLastMessagePref, last);

        nothingYet.Text = chatTextBlock.Count > 0 ? ""
            : showingChat ? Texts.Say("chat_empty", "It is quiet here. Say hello to your club!")
            : Texts.Say("list_empty", "Nothing here yet.");
        chatsButton.Object.IsOn = showingChat;
        logsButton.Object.IsOn = !showingChat;
        retryButton.Object.IsOn = showingChat && HasFailed;
        OnChatTextEntered();

        // MostOffset takes in the new notes only once they are arranged, so this must come before
        // the scrolling.
        Stage.Layouts.ArrangeNow(Object);
        if (toEnd)
            view.Offset = view.MostOffset;
        // Makes the next OnLateUpdate look at the notes again even if the offset is the same,
        // since new notes may already be in view.
        facesAt = -1;
    }

    public void ToggleChatsLogs()
    {
        showingChat = !showingChat;
        if (!showingChat)
            DAO.GetGuildLog();
        SetTextBlock(toEnd: true);
    }

    public void SendChatMessage()
    {
        textInput.Text = ChatLines.WithoutTags(textInput.Text);
        if (!string.IsNullOrWhiteSpace(textInput.Text))
        {
            var message = new Message(textInput.Text);
            // Added before Send, because the answer removes it from this list. If it were added
            // afterwards, an immediate answer would find nothing to remove and the message would
            // stay.
            unsentMessages.Add(message);
            textInput.Text = "";
            showingChat = true;
            Send(message);
        }

        SetTextBlock(toEnd: true);
    }

    public void OnRetryMessage()
    {
        // FindAll gives a list of its own, so an answer that removes a message from unsentMessages
        // can't break this loop.
        foreach (var message in unsentMessages.FindAll(message => message.HasFailed))
            Send(message);
        SetTextBlock(toEnd: true);
    }

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnMyGuildChatUpdate, OnMyGuildChatUpdate);
        Bus.Hear(LeaguesNotifyType.OnMyGuildLogsUpdate, OnMyGuildLogsUpdate);
        Bus.Hear(LeaguesNotifyType.OnGuildMembersUpdate, OnGuildMembersUpdate);
        textInput.Edited += OnChatTextEntered;
        textInput.Entered += () =>
        {
            // The Enter key doesn't go through the button, so the rule in OnChatTextEntered has to
            // be checked here too.
            if (sendButton.IsInteractable)
                SendChatMessage();
            textInput.Focus();
        };
    }

    protected override void OnEnable()
    {
        if (guildId != DAO.MyGuildServerId)
            unsentMessages.Clear(); // they were written to another club
        guildId = DAO.MyGuildServerId;

        DAO.GetGuildChat();
        if (!showingChat)
            DAO.GetGuildLog();
        SetTextBlock(toEnd: true);
    }

    /// <summary>Draws the faces of the notes that have come into view.</summary>
    protected override void OnLateUpdate()
    {
        if (view.Offset == facesAt)
            return;

        facesAt = view.Offset;
        chatTextBlock.ForEach(note => note.ComeInto(view.Object));
    }

    static IEnumerable<ChatLine> FormatLogMessages(Guild club) =>
        club.Log.Select(entry => new ChatLine(ChatLines.Log(entry)));

    static ChatLine Format(Guild club, string entry, int writer)
    {
        // The player's own profile is used directly, so their face doesn't wait for the members to
        // load. Another writer who isn't among the members gives null.
        var isMine = writer == DAO.MyProfile.ServerId;
        var who = isMine ? DAO.MyProfile : club.Members.GetValueOrDefault(writer);
        return new(ChatLines.Chat(entry), who, isMine, ChatLines.IsNotice(entry));
    }

    IEnumerable<ChatLine> FormatChatMessages(Guild club) => club.Chat.Written
        .Select(entry => Format(club, entry.Line, entry.Writer)).Concat(unsentMessages.Select(message => new ChatLine(
            ChatLines.Unsent(DAO.MyProfile.Name, message.Text, message.HasFailed), DAO.MyProfile, IsMine: true)));

    /// <summary>Shows these lines. Notes that are already there stay as they are.</summary>
    void Write(IEnumerable<ChatLine> texts)
    {
        var spare = chatTextBlock;
        chatTextBlock = [];
        foreach (var line in texts)
        {
            // Lines are compared by value, including colour and writer. A message that fails, or a
            // writer who becomes known, therefore gets a new note. If A, B, C becomes B, C, D,
            // then B and C are kept, D is made and A is destroyed.
            var note = spare.Find(old => old.Line == line) ?? new ChatNote(lines, line, hasFace: showingChat);
            // Each old note may serve only once; otherwise two equal lines would share one note.
            spare.Remove(note);
            // Moving each note to the end in turn leaves them in the order of the lines, whether
            // they are old or new.
            note.Object.SiblingIndex = int.MaxValue;
            chatTextBlock.Add(note);
        }

        spare.ForEach(note => note.Object.Destroy());
    }

    void Send(Message message)
    {
        message.HasFailed = false;
        DAO.SendChatMessage(message.Text, (success, _) => OnMessageResponse(success, message), message.Post);
    }

    void OnMessageResponse(bool success, Message message)
    {
        // The block follows the latest answer, whichever message it belongs to.
        message.HasFailed = blockSendMessages = !success;
        if (success)
            unsentMessages.Remove(message);
        // The answer can come after the view was closed. The list is still kept right, and
        // OnEnable draws it when the view opens again.
        if (IsWorking && !IsDestroyed)
            SetTextBlock();
    }

    /// <summary>
    /// After a failure, new messages wait until the failed ones are retried or a chat update lifts
    /// the block. Retrying clears HasFailed, which is enough to free the button while the answer is
    /// pending.
    /// </summary>
    void OnChatTextEntered() => sendButton.IsInteractable = textInput.Text != "" && !(blockSendMessages && HasFailed);

    void OnMyGuildChatUpdate()
    {
        blockSendMessages = false; // the server can be reached again
        SetTextBlock();
    }

    void OnMyGuildLogsUpdate() => SetTextBlock();

    /// <summary>The chat may have come before the members, and so without their faces.</summary>
    void OnGuildMembersUpdate()
    {
        if (chatTextBlock.Exists(note => note.Line is { Who: null, IsNotice: false }))
            SetTextBlock();
    }

    sealed class Message(string text)
    {
        public string Text => text;

        /// <summary>
        /// Made once per message, so each retry sends the same id: 32 hexadecimal digits without
        /// hyphens.
        /// </summary>
        public string Post { get; } = $"{Guid.NewGuid():N}";

        public bool HasFailed { get; set; }
    }
}
