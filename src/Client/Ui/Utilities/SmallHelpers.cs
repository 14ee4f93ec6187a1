using Glyphora.Client.Net;
using SkiaSharp;

namespace Glyphora.Client.Ui;

/// <summary>Its object is there only once.</summary>
public sealed class DestroyOnDisable : Component
{
    protected override void OnDisable() => Object.Destroy();
}

/// <summary>Moves a thing with the pointer.</summary>
public sealed class UIDragObjectSimple : Component, IDrag
{
    /// <summary>What is moved; this object when nothing is said.</summary>
    public SceneObject? Transform { get; init; }

    public void OnDrag(Pointer pointer) => (Transform ?? Object).Position += pointer.Delta;
}

/// <summary>Lets only some characters into the text field beside it.</summary>
public sealed class InputFieldPlus : Component
{
    public bool LetterOrDigit { get; init; } = true;

    public bool WhiteSpace { get; init; } = true;

    public bool Punctuation { get; init; } = true;

    public string Additional { get; init; } = "";

    protected override void OnStart()
    {
        if (Get<TextField>() is not { } field)
            return;

        var before = field.Allows;
        field.Allows = letter => before?.Invoke(letter) != false && Allows(letter);
    }

    bool Allows(char letter) =>
        LetterOrDigit && char.IsLetterOrDigit(letter) || WhiteSpace && char.IsWhiteSpace(letter) ||
        Punctuation && char.IsPunctuation(letter) || Additional.Contains(letter);
}

/// <summary>Puts a downloaded picture in the place of the one beside it.</summary>
public sealed class UIParasite(string bundleName, string assetName) : Component
{
    protected override void OnCreate()
    {
        if (ResourceLoader.Instance.GetTextureFromBundle(bundleName, assetName) is not { } image)
            return;

        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        Get<Picture>()?.Enabled = false;
        Object.Add(new Painted((canvas, box) => canvas.DrawImage(image, box, smooth)));
    }
}

/// <summary>Lets the player in, or keeps all touches and keys away.</summary>
public static class UUI_EventsController
{
    public static void EnableInputs() => Stage.Current.Input.IsEnabled = true;

    public static void DisableInputs() => Stage.Current.Input.IsEnabled = false;
}

/// <summary>Tells when its object has another size.</summary>
public sealed class UGUIDimensionChangeDetector : Component
{
    public Action? OnDimensionChange { get; set; }

    protected override void OnSizeChanged() => OnDimensionChange?.Invoke();
}
