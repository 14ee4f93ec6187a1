using System.Collections;
using Glyphora.Client.Features.EmailCollection;

namespace Glyphora.Client.Tests;

sealed class EmailSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZEmailCollectPopup>(),
        Sample.Of<TZEmailCollectPopup>(popup => Stage.Current.Routines.Run(Post(popup.Object))),
    ];

    static IEnumerator Post(SceneObject popup)
    {
        yield return Wait.Seconds(0.3f);
        popup.Find<TextField>()!.Text = "ann@example.org";
        popup.Find<PushButton>()!.IsInteractable = true;
        popup.Find<PushButton>()!.Click();
    }
}
