namespace Glyphora.Client;

public static class TZTaskDisplay
{
    /// <summary>Adds a line that names the next feature and its level. If there is none, nothing is added.</summary>
    public static T NextUnlock<T>(this T flow) where T : Flow
    {
        if (TZTaskController.NextUnlockable is not var (name, level))
            return flow;

        var task = Texts.Say("new_user_task_field", "Complete Level {0} to unlock {1}");
        return flow.Note(out _, text: string.Format(task, level - 1, name));
    }
}
