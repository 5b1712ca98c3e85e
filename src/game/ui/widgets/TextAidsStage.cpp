/*
 * Tests the developers' aids for texts and the links in them. The stage shows three labels,
 * switches the boxes around texts from all to overflowing ones, asks a label for a longer version
 * of a word, and finally taps a link. The steps build on each other, because they change the same
 * DeviceSettings.
 */
#include "engine/app/ScriptedServices.h"
#include "game/app/SwayURLHandler.h"
#include "game/config/DeviceSettings.h"
#include "game/text/SwayText.h"
#include "game/text/SwayTextDebugOutlineComponent.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

// Long is narrower than Fits, has more text and may not wrap, so it overflows. Link has no outline
// component, so the checks of the boxes leave it out.
static constexpr const char* kTextAids = R"({"name": "Room", "rect": {"sizeDelta": [900, 600]}, "children": [
  {"name": "Fits", "use": "widgets/BodyText", "rect": {"sizeDelta": [500, 80], "anchoredPosition": [0, 200, 0]},
   "set": {"SwayText": {"text": "This fits"}}, "components": [{"type": "SwayTextDebugOutlineComponent"}]},
  {"name": "Long", "use": "widgets/BodyText", "rect": {"sizeDelta": [300, 80]},
   "set": {"SwayText": {"text": "This one needs more room", "wraps": false}}, "components": [{"type": "SwayTextDebugOutlineComponent"}]},
  {"name": "Link", "use": "widgets/BodyText", "rect": {"sizeDelta": [700, 80], "anchoredPosition": [0, -200, 0]},
   "set": {"SwayText": {"alignment": "Center", "catchesTouches": true,
     "text": "See <link=\"https://example.com/rules\"><style=\"Link\">the contest's rules</style></link> now"}},
   "components": [{"type": "SwayTextURLHandler"}]}]})";

static const AddStage textAids("text aids", [](Stage& stage) {
  UseTexts({});
  auto opener = std::make_unique<ScriptedUrlOpener>();
  // This pointer outlives the move below: moving the unique_ptr changes the owner, but the opener
  // stays where it is.
  const auto* opened = &opener->opened;
  PlatformServices::Current().urlOpener = std::move(opener);
  stage.Services()
      .Bind<DeviceSettings>()
      .FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>()))
      .And<DeveloperSettings>();
  stage.Services().Bind<SwayURLHandler>();
  stage.Services().Bind<Signal<LocalisationChangedEvent>>();
  SceneObject& page = ShowWidgets(stage, kTextAids);
  // Takes the first child of the text for its box. Another child in front of it would break both
  // checks.
  auto outlined = [&page](const char* name) {
    return FindInChildren(page, name)->Transform()->Children()[0]->Owner()->ActiveInHierarchy();
  };
  // The mode is stored before the signal goes out, so that its listeners read the new one.
  auto showBoxes = [&stage](DeviceSettings::LocShowBoxSetting mode) {
    stage.Services().Resolve<DeviceSettings>()->DebugSettings_LocShowTextBoxes.SetValue(mode);
    stage.Services().Resolve<Signal<LocalisationChangedEvent>>()->Dispatch({});
  };

  stage.Step("outline all", [=] { showBoxes(DeviceSettings::LocShowBoxSetting::ShowAll); });
  stage.Expect("both have a box", [=] { return outlined("Fits") && outlined("Long"); });
  stage.Step("outline what overflows", [=] { showBoxes(DeviceSettings::LocShowBoxSetting::ShowOverflowing); });
  stage.Expect("only the long one has", [=] { return !outlined("Fits") && outlined("Long"); });
  stage.Step("ask for longer texts", [&stage] {
    stage.Services().Resolve<DeviceSettings>()->DebugSettings_LocOverride.SetValue(
        DeviceSettings::LocTextOverrideType::MaxTextDynamic);
  });
  // The expected text has 12 characters: "Play" is repeated with spaces and cut off within the
  // third word.
  stage.Expect("a label can tell its own", [fits = PartOf<SwayText>(page, "Fits")] {
    return fits->GetDebugOverriddenText("Play") == "Play Play Pl";
  });
  stage.Tap(FindInChildren(page, "Link"));
  stage.Expect(
      "the link is followed", [=] { return *opened == std::vector<std::string>{"https://example.com/rules"}; });
});

}  // namespace lumaro
