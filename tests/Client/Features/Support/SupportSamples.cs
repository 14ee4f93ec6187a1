using System.Collections;
using Glyphora.Client.Features.Support;

namespace Glyphora.Client.Tests;

sealed class SupportSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<SupportQuestionsPopup>(popup => Stage.Current.Routines.Run(Open(popup.Object))) with { Seconds = 2 },
        Sample.Of<SupportLetterPopup>(letter => letter.Begin("")),
        Sample.Of<SupportLetterPopup>(letter =>
        {
            letter.Begin("Hello!");
            letter.Object.Find<PushButton>(evenInactive: true)!.Click();
        }),
    ];

    static IEnumerator Open(SceneObject popup)
    {
        yield return Wait.Seconds(0.5f);
        popup.FindAll<Button>().First(button => button.Object.Name == "Head").Click();
    }
}
