using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>Asks a new player for his name.</summary>
internal sealed class NicknameView
{
    private readonly NicknameInput input;
    private readonly InputField field;

    public NicknameView()
    {
        SceneObject popup = Popup("",
            Column(0, Body("", Look.Color.TextSoft).Titled("이름안내")).Padded(new(12, 0)),
            Field("", _ => Send(), BlackboardNet.NicknameLimit).Get(out field).Named("Name"),
            Primary("", Send).Titled("이름정하기").Named("Send").Height(104)).Titled("이름짓기").Named("Nickname");
        field.IsAwaited = true;
        field.Placeholder!.Titled("이름칸");
        // A stray click, such as the second of a double one, leaves the keyboard in the field.
        Part = Dim(popup).Hidden();
        Part.Add<PointerDownEvent>(p => p.onPointerDown.Bind(() => EventSystem.Current?.Focus = field));
        input = Part.Add(new NicknameInput
        {
            nicknameChanged = TitleTexts.System("이름바뀜"),
            badWordsWarning = TitleTexts.System("이름불가"),
            takenWarning = TitleTexts.System("이름있음"),
        });
        input.onChangeSuccess.Bind(() => Part.Active = false);
        // One can type at once.
        input.onIsGuest.Bind(() => EventSystem.Current?.Focus = field);
    }

    public SceneObject Part { get; }

    private void Send()
    {
        if (field.Text.Trim() is { Length: >= BlackboardNet.NicknameMin } name) input.SetNickname(name);
        else Toast.Refuse(Data.String(TitleTexts.Folder + "이름안내", ""));
        EventSystem.Current?.Focus = field;
    }
}
