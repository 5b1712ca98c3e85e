#include "core/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/componentlibrary/fields/FieldProvider.h"
#include "game/componentlibrary/fields/FieldsFeature.h"
#include "game/componentlibrary/fields/InjectedFieldProviders.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

namespace {

struct Quest final : Object {
  int done = 0;
  DateTime end;
  Signal<> changed;
};

}  // namespace

enum class QuestField { Done, Wanted, Rating, Seconds, End, IsDone, Colour };

class QuestFields final : public BaseFieldProvider<Ref<Quest>, QuestField> {
  FieldValue ValueOf(QuestField field) const override {
    const Quest& quest = *Setup();
    const FieldValue all[] = {quest.done, 2000, 2.5f, 89.5f, quest.end, quest.done >= 2000, Color{1, 0.85f, 0.53f, 1}};
    return all[static_cast<int>(field)];
  }
  void AddListeners() override { Setup()->changed.Add(this, &QuestFields::OnChanged); }
  void RemoveListeners() override { Setup()->changed.Remove(this, &QuestFields::OnChanged); }
  void OnChanged() {
    SetFieldDirty(QuestField::Done);
    SetFieldDirty(QuestField::IsDone);
  }

 public:
  using Authored = Fields<FieldProvider>;
};

constexpr const char* kCard =
    R"({"name": "Quest", "use": "widgets/Sheet", "components": [{"type": "QuestFields"}], "children": [
  {"name": "Count", "use": "widgets/HeadText", "components": [{"type": "FieldModifierTweenChanges", "fields": {"targetField": "Done", "ease": "Linear"}},
    {"type": "FieldLabel", "fields": {"fieldProviderBehaviour": "@Quest", "format": "[Done] of [Wanted] notes"}}]},
  {"name": "Bar", "rect": {}, "components": [{"type": "Image", "fields": {"type": "Filled", "fillMethod": "Horizontal"}}, {"type": "LayoutElement", "fields": {"preferredHeight": 28}},
    {"type": "FieldImageFill", "fields": {"fieldProviderBehaviour": "@Quest", "valueField": "Done", "maxValueField": "Wanted"}},
    {"type": "FieldGraphicColor", "fields": {"fieldProviderBehaviour": "@Quest", "colorField": "Colour"}}]},
  {"name": "Small", "use": "widgets/SmallText", "components": [{"type": "FieldModifierCountdown", "fields": {"targetField": "End"}},
    {"type": "FieldModifierTimeSpan", "fields": {"targetField": "Seconds", "rounding": "Round"}},
    {"type": "FieldModifierProgress", "fields": {"targetField": "Rating", "progress": 0.5}}, {"type": "FieldModifierRoundNumber", "fields": {"targetField": "Rating"}},
    {"type": "FieldLabel", "fields": {"fieldProviderBehaviour": "@Quest", "format": "[End] left, [Seconds], level [Rating] [Other]"}}]},
  {"name": "Ends", "use": "widgets/SmallText", "components": [
    {"type": "FieldModifierDateTimeFormatter", "fields": {"targetField": "End", "kind": "Utc", "format": "Custom", "customFormat": "dddd 'at' HH:mm"}},
    {"type": "FieldLabel", "fields": {"fieldProviderBehaviour": "@Quest", "format": "Ends [End]"}}]},
  {"name": "Platform", "use": "widgets/SmallText", "components": [
    {"type": "FieldLabel", "fields": {"injectedFieldProviderName": "ApplicationFieldProvider", "format": "Played on [Platform]"}}]},
  {"name": "Claim", "use": "widgets/LitButton", "set": {"Face": {"text": "Claim"}},
   "components": [{"type": "FieldInteractable", "fields": {"fieldProviderBehaviour": "@Quest", "valueField": "IsDone"}}]}]})";

static const AddStage fields("bound fields", [](Stage& stage) {
  UseTexts({});
  FieldsFeature::RegisterTypes();
  RegisterComponents<QuestFields>();
  auto clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000));
  stage.Services().Bind<IClock>().FromInstance(clock);
  auto factory = stage.Services().Create<InjectedFieldProviderFactory>();
  SceneObject& page = ShowWidgets(stage, kCard);
  auto* provider = PartOf<QuestFields>(page, "Quest");
  auto *count = PartOf<SwayText>(page, "Count"), *small = PartOf<SwayText>(page, "Small");
  auto* bar = PartOf<Image>(page, "Bar");
  auto* claim = PartOf<UIButton>(page, "Claim");
  auto quest = New<Quest>();
  quest->done = 1200;
  quest->end = clock->Now() + TimeSpan::FromMinutes(90);

  stage.Step("a quest", [=] { provider->Fill(quest); });
  stage.Expect("is shown at once", [=] {
    return count->Text() == "1,200 of 2,000 notes" && bar->FillAmount() == 0.6f && !claim->Interactable();
  });
  stage.Expect("as its modifiers have it", [=] { return small->Text() == "1h 30m left, 1m 30s, level 2 [Other]"; });
  stage.Expect("with its end, and a fact of the app's",
               [factory, ends = PartOf<SwayText>(page, "Ends"), platform = PartOf<SwayText>(page, "Platform")] {
                 return ends->Text() == "Ends Tuesday at 23:43" && platform->Text() == "Played on Android";
               });
  stage.Step("it is done, a day later", [=] {
    quest->done = 2000;
    quest->changed.Dispatch();
    clock->Add(TimeSpan::FromDays(1));
  });
  stage.Wait(0.5f);
  stage.Expect("the number is on its way", [=] {
    return count->Text().starts_with("1,") && !count->Text().starts_with("1,200");
  });
  stage.Expect("the rest has followed", [=] { return claim->Interactable() && small->Text().starts_with("0s left"); });
  stage.Expect("it arrives", [=] { return count->Text() == "2,000 of 2,000 notes"; }, /*withinSeconds=*/1);
  stage.Step("no quest", [=] { provider->Fill(nullptr); });
  stage.Expect("nothing to claim", [=] { return !claim->Interactable() && bar->FillAmount() == 0; }, 0.1f);
});

}  // namespace lumaro
