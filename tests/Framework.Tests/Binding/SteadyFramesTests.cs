using Brix;
using Brix.Kit;
using Engine;
using Framework.Tests.Services;

namespace Framework.Tests.Binding;

public sealed class SteadyFramesTests : ServicesTest
{
    [Fact]
    public void Bound_texts_and_services_cost_no_memory_while_nothing_changes()
    {
        Data.Root["User"] = new DictionaryObject { ["LV"] = 12L, ["골드"] = 918_204_000L };
        SceneObject list = Parts.Column(8).Cover().Under(Surface);
        for (int i = 0; i < 50; i++)
        {
            Parts.Row(
                Parts.Body("").Saying("String/화면/버튼/예"),
                Parts.Body("").Showing("User/골드", DataSerialize.DataFlag.CastNumberUnit),
                Parts.Number("").Counting("User/골드").Holding(Parts.Dot()),
                Parts.Primary("").Showing("Lv.{0}", new DataSerialize.DataString("User/LV")).Repeating(_ => { }))
                .Under(list);
        }
        Wait(1);
        // The headless device writes down what is drawn, which does cost memory.
        Screen.Minimised = true;
        Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_text_on_screen_can_still_be_tied_to_data()
    {
        Data.Root["User"] = new DictionaryObject { ["LV"] = 12L };
        SceneObject text = Parts.Body("").Under(Surface).Showing("Lv.{0}", new DataSerialize.DataString("User/LV"));
        Frame();
        Assert.Equal("Lv.12", TextOf(text));
    }
}
