/*
 * Shows the field viewers and modifiers on two test stages and checks what they display when the
 * values change. A Quest holds the data, QuestFields offers it as named fields, and the string
 * helpers build JSON exhibits whose viewers refer to these fields by name. FillAll gives one quest
 * to the providers of a page. Later steps change the quest and dispatch its signal, which marks
 * fields as dirty so that the viewers follow. The checks find an exhibit by the name of its
 * component, and the parts in it by their own names.
 */
#include "art/Covers.h"
#include "core/time/Clock.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/componentlibrary/fields/FieldProvider.h"
#include "game/componentlibrary/fields/InjectedFieldProviders.h"
#include "game/componentlibrary/testing/SceneExhibits.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

namespace {

struct Quest final : Object {
  int done = 0;
  Ref<Sprite> picture;
  DateTime end;
  Signal<> changed;
};

}  // namespace

// The exhibits use these names as text, and ValueOf uses the order as an index. A new entry needs
// its value at the same position there.
enum class QuestField { Done, Wanted, Rating, Seconds, End, IsDone, IsRunning, Colour, Picture };

class QuestFields final : public BaseFieldProvider<Ref<Quest>, QuestField> {
  FieldValue ValueOf(QuestField field) const override {
    // Needs a quest, as there is no value to return without one.
    const Quest& quest = *Setup();
    const bool isDone = quest.done >= 2000;
    // In the order of QuestField: Rating is 2 and picks 2.5f, IsDone is 5 and picks the first of
    // the two flags.
    const FieldValue all[] = {
        quest.done, 2000, 2.5f, 89.5f, quest.end, isDone, !isDone, Color{1, 0.85f, 0.53f, 1}, quest.picture};
    return all[static_cast<int>(field)];
  }
  // Both methods go through Setup(), so the listener is removed from the right quest only while
  // that quest is still set.
  void AddListeners() override { Setup()->changed.Add(this, &QuestFields::OnChanged); }
  void RemoveListeners() override { Setup()->changed.Remove(this, &QuestFields::OnChanged); }
  // Marks what depends on done or picture. IsDone and IsRunning are derived from done, so they
  // must be marked with it. End is not reported here, and the other fields are constants.
  void OnChanged() {
    SetFieldDirty(QuestField::Done);
    SetFieldDirty(QuestField::IsDone);
    SetFieldDirty(QuestField::IsRunning);
    SetFieldDirty(QuestField::Picture);
  }

 public:
  using Authored = Fields<FieldProvider>;
};

// A component that shows fields of the quest, which the exhibit itself provides.
static std::string Viewer(std::string_view type, std::string_view fields) {
  // The fields are JSON members without braces. There must be at least one, because a comma is
  // written before them.
  return Concat(R"({"type": ")", type, R"(", "fields": {"fieldProviderBehaviour": "@.", )", fields, "}}");
}
// The children are JSON objects separated by commas. Each exhibit gets a QuestFields of its own,
// which FillAll finds later.
static Exhibit Bound(std::string component, std::string_view children) {
  std::string parts = Concat(R"("components": [{"type": "QuestFields"}], "children": [)", children, "]");
  return {std::move(component), std::move(parts)};
}
// A square with these components.
static std::string Square(int x, std::string_view components) {
  // Two squares at -90 and 90 stand side by side: their centres are 180 apart and each is 150
  // wide, which leaves a gap of 30.
  return Concat(R"({"rect": {"sizeDelta": [150, 150], "anchoredPosition": [)", x, R"(, 0, 0]}, "components": [)",
                components, "]}");
}

// A text with the values of the quest in their places, and the modifiers of these values.
static Exhibit Text(std::string component, std::string_view format, std::string_view modifiers) {
  // The modifiers stand before the label in the list of components, and at least one is needed
  // because a comma follows them. The object must be called "Text", as textOf looks for that name.
  return Bound(std::move(component),
               Concat(R"({"name": "Text", "use": "widgets/LabelText", "rect": {"sizeDelta": [460, 80]},
      "set": {"SwayText": {"alignment": "Center"}}, "components": [)",
                      modifiers, ", ", Viewer("FieldLabel", Concat(R"("format": ")", format, "\"")), "]}"));
}

// A null quest empties the providers again.
static void FillAll(SceneObject& page, const Ref<Quest>& quest) {
  for (QuestFields* provider : page.GetComponentsInChildren<QuestFields>()) provider->Fill(quest);
}

static const AddStage boundFields("bound fields", [](Stage& stage) {
  UseTexts({});
  RegisterComponents<QuestFields>();
  // This is Tuesday, 14 November 2023, 22:13:20 UTC. A fixed time makes the expected countdown and
  // date text the same on each run.
  auto clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000));
  stage.Services().Bind<IClock>().FromInstance(clock);
  // Creates the factory at once instead of on the first request. Its OnInjected is what makes the
  // viewers use it, and the ApplicationFieldProvider exhibit below depends on that.
  stage.Services().Bind<InjectedFieldProviderFactory>().FromInstance(
      stage.Services().Create<InjectedFieldProviderFactory>());
  // Used alone and in front of the rounding. The order shows in the result: 2.5 * 0.5 = 1.25,
  // rounded up to 2. Rounding first would give 3 * 0.5 = 1.5.
  constexpr const char* kHalf =
      R"({"type": "FieldModifierProgress", "fields": {"targetField": "Rating", "progress": 0.5}})";
  SceneObject& page = ShowExhibits(
      stage,
      {Text("FieldModifierTweenChanges", "[Done] of [Wanted] notes",
            R"({"type": "FieldModifierTweenChanges", "fields": {"targetField": "Done", "ease": "Linear"}})"),
       Bound("FieldImageFill",
             Concat(R"({"name": "Bar", "rect": {"sizeDelta": [400, 28]}, "components": [
            {"type": "Image", "fields": {"type": "Filled", "fillMethod": "Horizontal", "color": "#FFD887FF"}}, )",
                    Viewer("FieldImageFill", R"("valueField": "Done", "maxValueField": "Wanted")"), "]}")),
       Text("FieldModifierCountdown", "[End] left",
            R"({"type": "FieldModifierCountdown", "fields": {"targetField": "End"}})"),
       Text(
           "FieldModifierDateTimeFormatter", "[End]",
           R"({"type": "FieldModifierDateTimeFormatter", "fields": {"targetField": "End", "kind": "Utc", "format": "Custom", "customFormat": "dddd 'at' HH:mm"}})"),
       Text("FieldModifierTimeSpan", "89.5 s are [Seconds]",
            R"({"type": "FieldModifierTimeSpan", "fields": {"targetField": "Seconds", "rounding": "Round"}})"),
       Text("FieldModifierProgress", "Half of 2.5 is [Rating]", kHalf),
       Text("FieldModifierRoundNumber", "Rounded up: [Rating]",
            Concat(kHalf, R"(, {"type": "FieldModifierRoundNumber", "fields": {"targetField": "Rating"}})")),
       {"ApplicationFieldProvider",
        R"("children": [{"name": "Text", "use": "widgets/LabelText", "rect": {"sizeDelta": [460, 80]}, "set": {"SwayText": {"alignment": "Center"}},
          "components": [{"type": "FieldLabel", "fields": {"injectedFieldProviderName": "ApplicationFieldProvider", "format": "[Platform] [Unknown]"}}]}])"},
       Bound("FieldInteractable",
             Concat(
                 R"({"name": "Claim", "use": "widgets/LitButton", "set": {"Face": {"text": "Claim"}}, "components": [)",
                 Viewer("FieldInteractable", R"("valueField": "IsDone")"), "]}"))},
      /*height=*/130);
  // Searches inside one exhibit, because many of them have a child called "Text".
  auto textOf = [&page](const char* component) {
    return PartOf<SwayText>(*FindInChildren(page, component), "Text")->Text();
  };
  auto* bar = PartOf<Image>(page, "Bar");
  auto* claim = PartOf<UIButton>(page, "Claim");
  auto quest = New<Quest>();
  quest->done = 1200;
  // 22:13:20 plus 90 minutes is 23:43:20, hence "1h 30m left" and "Tuesday at 23:43" below.
  quest->end = clock->Now() + TimeSpan::FromMinutes(90);

  // The page is captured by reference because [=] alone would copy the object. The quest is a Ref,
  // so the copies in the lambdas still share one quest.
  stage.Step("a quest", [=, &page] { FillAll(page, quest); });
  // The first value appears without a tween. The bar is at 1200 / 2000 = 0.6, and the button is
  // off because 1200 is below the 2000 that IsDone needs.
  stage.Expect("is shown at once", [=] {
    return textOf("FieldModifierTweenChanges") == "1,200 of 2,000 notes" && bar->FillAmount() == 0.6f &&
           !claim->Interactable();
  });
  // 89.5 s round to 90 s, which is 1m 30s. "[Unknown]" stays in the text because the provider has
  // no value under that name.
  for (auto [component, text] :
       {std::pair("FieldModifierCountdown", "1h 30m left"),
        {"FieldModifierDateTimeFormatter", "Tuesday at 23:43"},
        {"FieldModifierTimeSpan", "89.5 s are 1m 30s"},
        {"FieldModifierProgress", "Half of 2.5 is 1.25"},
        {"FieldModifierRoundNumber", "Rounded up: 2"},
        {"ApplicationFieldProvider", "Android [Unknown]"}})
    stage.Expect(text, [=] { return textOf(component) == text; });
  // The new value must be in place before the signal, since the listeners read it from the quest.
  // The clock then passes the end, which was only 90 minutes away.
  stage.Step("it is done, a day later", [=] {
    quest->done = 2000;
    quest->changed.Dispatch();
    clock->Add(TimeSpan::FromDays(1));
  });
  stage.Wait(0.5f);
  // The tween runs from 1,200 to 2,000, so halfway the text must start with "1," but no longer
  // with "1,200". This needs a tween that lasts longer than the wait above.
  stage.Expect("the number is on its way", [=] {
    const std::string text = textOf("FieldModifierTweenChanges");
    return text.starts_with("1,") && !text.starts_with("1,200");
  });
  // The signal does not mark End, so the countdown has to follow the clock by itself. It stops at
  // zero although the end is long past.
  stage.Expect(
      "the rest has followed", [=] { return claim->Interactable() && textOf("FieldModifierCountdown") == "0s left"; });
  stage.Expect(
      "it arrives", [=] { return textOf("FieldModifierTweenChanges") == "2,000 of 2,000 notes"; },
      /*withinSeconds=*/1);
  // Covers viewers whose provider loses its values: the button must go off and the bar must become
  // empty.
  stage.Step("no quest", [=, &page] { FillAll(page, nullptr); });
  stage.Expect("nothing to claim", [=] { return !claim->Interactable() && bar->FillAmount() == 0; }, 0.1f);
  // The quest still has done = 2000, so it comes back as a finished one.
  stage.Step("the quest again", [=, &page] { FillAll(page, quest); });
});

// The opening half of an object. The viewer is inserted after it and kStateChips closes the lists.
// The state names must equal the field names in toggleFields, and the paths start at the object's
// own name, "States".
constexpr const char* kStates =
    R"({"name": "States", "rect": {}, "components": [{"type": "FlowMultiToggle", "fields": {"states": [
    {"name": "IsRunning", "activeWhileOn": ["@States/Running"]}, {"name": "IsDone", "activeWhileOn": ["@States/Done"]}]}}, )";
// The chips must keep the names "Running" and "Done": the paths in kStates lead to them, and the
// last check looks them up.
constexpr const char* kStateChips =
    R"(], "children": [{"name": "Running", "use": "widgets/Chip", "set": {"Face": {"text": "Running"}}}, {"name": "Done", "use": "widgets/StarChip", "set": {"Face": {"text": "Done"}}}]})";

// Covers the viewers for images and controls, and BasicValueFieldProvider. Its last check needs no
// tween to finish, so it allows just 0.1 seconds.
static const AddStage boundControls("bound controls", [](Stage& stage) {
  UseTexts({});
  RegisterComponents<QuestFields>();
  PrepareScenes();
  // Used in two squares, once plain and once behind the colour modifier, so that the two colours
  // can be compared.
  const std::string colour = R"({"type": "Image"}, )" + Viewer("FieldGraphicColor", R"("colorField": "Colour")");
  SceneObject& page = ShowExhibits(
      stage,
      {Bound("FieldImageSprite",
             Square(0, R"({"type": "Image"}, )" + Viewer("FieldImageSprite", R"("spriteField": "Picture")"))),
       {"FieldSpriteRenderer",
        InScene(
            R"({"transform": {"scale": [2.4, 2.4, 1]}, "components": [{"type": "QuestFields"}, {"type": "SpriteRenderer"},
          {"type": "FieldSpriteRenderer", "fields": {"fieldProviderBehaviour": ".", "spriteField": "Picture"}}]})")},
       Bound("FieldRawImage",
             Concat(
                 Square(-90, R"({"type": "RawImage"}, )" + Viewer("FieldRawImage", R"("spriteField": "Picture")")), ",",
                 Square(90, R"({"type": "RawImage"}, )" +
                                Viewer("FieldRawImage", R"("spriteField": "Picture", "useSpriteUVs": true)")))),
       Bound("FieldSlider", Concat(R"({"name": "Slider", "use": "widgets/Slider", "components": [)",
                                   Viewer("FieldSlider", R"("valueField": "Done", "maxField": "Wanted")"), "]}")),
       Bound("FieldToggle", Concat(R"({"name": "Switch", "use": "widgets/Switch", "components": [)",
                                   Viewer("FieldToggle", R"("valueField": "IsDone")"), "]}")),
       Bound("FieldMultiToggle",
             Concat(kStates, Viewer("FieldMultiToggle", R"("toggleFields": ["IsRunning", "IsDone"])"), kStateChips)),
       Bound(
           "FieldModifierMultiplyColor",
           Concat(
               Square(-90, colour), ",",
               Square(
                   90,
                   R"({"type": "FieldModifierMultiplyColor", "fields": {"targetField": "Colour", "color": "#60FFC0FF"}}, )" +
                       colour))),
       {"BasicValueFieldProvider",
        Concat(R"("components": [{"type": "BasicValueFieldProvider"}], "children": [{"use": "widgets/LabelText",
            "rect": {"sizeDelta": [440, 80]}, "set": {"SwayText": {"alignment": "Center"}}, "components": [)",
               Viewer("FieldLabel", R"("format": "[IntValue] or [UnformattedValue]")"), "]}]")}},
      /*height=*/170);
  // The picture is a part of a larger one.
  auto detailOf = [](int song) {
    // Paints a cover of 320 x 320 and cuts out its middle, from 80 to 240 on both axes. A viewer
    // that ignores the sprite's rectangle would therefore show visibly more, as the two
    // FieldRawImage squares do. The song is also an index into AllPapers, so it must be within
    // that list.
    const Ref<Texture2D> cover = Texture2D::Create(320, 320);
    std::ranges::copy(
        CoverOfSong(song, AllPapers()[static_cast<std::size_t>(song)]).Paint(320, 320), cover->Pixels().begin());
    cover->Apply();
    return Sprite::Create(cover, {80, 80, 160, 160});
  };
  auto quest = New<Quest>();
  quest->done = 1200;
  quest->picture = detailOf(4);
  FillAll(page, quest);
  // This exhibit has no QuestFields, so FillAll does not reach it.
  PartOf<BasicValueFieldProvider>(page, "BasicValueFieldProvider")->Fill(1234567.8);

  stage.Wait(0.5f);
  // One signal has to bring all controls up to date. The picture is a new sprite, which is why
  // OnChanged marks Picture too.
  stage.Step("the quest is done", [=] {
    quest->done = 2000;
    quest->picture = detailOf(7);
    quest->changed.Dispatch();
  });
  // The slider shows Done, now equal to its maximum Wanted. The chips have swapped because
  // IsRunning is the opposite of IsDone.
  stage.Expect(
      "all show it",
      [=, &page] {
        return PartOf<Slider>(page, "Slider")->Value() == 2000 && PartOf<Toggle>(page, "Switch")->IsOn() &&
               FindInChildren(page, "Done")->ActiveSelf() && !FindInChildren(page, "Running")->ActiveSelf();
      },
      /*withinSeconds=*/0.1f);
});

}  // namespace lumaro
