using Brix.IdleGame;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The joystick's surface, which lies below all of the interface, and its pictures.</summary>
internal static class StickView
{
    private const float Base = 220, Knob = 96, Arrow = 68;

    public static Joystick Make()
    {
        SceneObject arrow =
            Layers(Icon("next", Arrow, Look.Color.Gold).Pin(.5f, 0, 0, -Arrow / 3).Get(out SceneObject tip)).Cover();
        SceneObject knob = Icon("look/ui/slider_knob", Knob).Pin(.5f, .5f);
        SceneObject stick =
            Layers(Icon("look/effects/ring", Base).Pin(.5f, .5f), arrow, knob).Named("Stick").Size(Base).Pin(0, 1);
        stick.Rect!.Pivot = tip.Rect!.Pivot = new(.5f);
        tip.Transform.LocalEulerAngles = new(0, 0, 90);

        SceneObject surface = Layers(stick).Named("Surface").Cover();
        surface.Add<HitArea>();
        Joystick joystick = surface.Add(new Joystick
        {
            joytick = stick.Rect,
            arraw = arrow.Rect!,
            handle = knob.Rect!,
        });
        Surface("Joystick", ScreenOrder.Joystick, surface).Under(null);
        return joystick;
    }
}
