using System.Reflection;
using Glyphora.Client;

namespace Glyphora.Player;

/// <summary>A player who has come some way already.</summary>
public static class ReadyMade
{
    /// <summary>Puts the player before a level. They have had the lessons of all levels before it.</summary>
    public static void Reach(int level)
    {
        App.Player.Level = level;
        var lessons = typeof(ReadyMade).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(method => method.GetCustomAttribute<LessonAttribute>()?.Level < level);
        foreach (var lesson in lessons)
            lesson.CreateDelegate<Action>()();
        App.Player.SaveState();
    }

    public static void OwnPack(int pack, int progress)
    {
        var owner = App.Player.Properties;
        owner.CategoryPacksProgress = owner.CategoryPacksProgress.With(pack, progress);
        App.Player.SaveState();
    }

    public static void Own(int coins)
    {
        App.Player.SetCredits(coins);
        App.Player.SaveState();
    }

    public static void OwnApples(int apples)
    {
        App.Player.AddStars(apples - App.Player.Stars, spends: true);
        App.Player.SaveState();
    }
}

/// <summary>
/// Marks a static method beside a feature's scripts, which stores that the player has had a lesson. A lesson that is
/// given at its level only, and never later, needs none.
/// </summary>
/// <param name="level">Where the shipped tuning gives the lesson.</param>
[AttributeUsage(AttributeTargets.Method)]
sealed class LessonAttribute(int level) : Attribute
{
    public int Level => level;
}
