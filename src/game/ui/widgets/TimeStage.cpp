#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/TimeElementState.h"
#include "logic/platform/VexorTime.h"

namespace lumaro {

static const AddStage countdowns("countdowns", [](Stage& stage) {
  using State = TimeElement::State;
  UseTexts({"widgets"});
  auto clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000));
  stage.Services().Bind<logic::IVexorTime>().FromInstance(New<logic::VexorTime>(clock));
  SceneObject& page = ShowWidgets(
      stage, R"({"name": "Season", "use": "widgets/TimeLeftChip"}, {"name": "Event", "use": "widgets/TimeLeftChip"},
      {"name": "Box", "use": "widgets/TimeLeftChip", "set": {"TimeElement": {"state": "@Box"}}, "components": [{"type": "TimeElementState"}]},
      {"name": "Lasts", "use": "widgets/TimeLeftText"})");
  auto timer = [&](const char* name) { return PartOf<TimeElement>(page, name); };
  TimeElement *season = timer("Season"), *event = timer("Event"), *box = timer("Box"), *lasts = timer("Lasts");
  const auto* boxState = box->GetComponent<TimeElementState>();
  season->Initialise(clock->Now() + TimeSpan::FromHours(53));
  event->Initialise(clock->Now() + TimeSpan::FromMinutes(61));
  box->Initialise(clock->Now() + TimeSpan::FromSeconds(3420.25));
  lasts->Initialise(TimeSpan::FromDays(14));

  stage.Expect("all are shown at once", [=] { return Says(season) == "2 d 5 h" && Says(event) == "1 h 1 min"; });
  stage.Expect("only a last hour is lit", [=] {
    return event->CurrentState() == State::Counting && box->CurrentState() == State::ExpiringSoon &&
           boxState->GetStateActive(State::Counting);
  });
  stage.Step("a warning for the box", [=] { box->SetShowExpiringAnimationTime(clock->Now()); });
  stage.Expect("its template shows it", [=] { return boxState->GetStateActive(State::ExpiringSoon); });
  stage.Step("57 minutes later", [=] { clock->Add(TimeSpan::FromMinutes(57)); });
  stage.Expect(
      "they have counted", [=] { return Says(event) == "4 min" && Says(box) == "1 s"; }, /*withinSeconds=*/0.1f);
  stage.Step("a last hour without light", [=] { event->HideExpiringAnimationTime(); });
  stage.Expect("it is not lit", [=] { return event->CurrentState() == State::Counting; }, 0.1f);
  stage.Step("half a second later", [=] { clock->Add(TimeSpan::FromSeconds(0.5)); });
  stage.Expect(
      "the end is told at once",
      [=] {
        return Says(box) == "Ended" && box->CurrentState() == State::Expired &&
               boxState->GetStateActive(State::Expired) && !boxState->GetStateActive(State::ExpiringSoon);
      },
      0.1f);
  stage.Expect("a duration stands still", [=] { return Says(lasts) == "2 weeks"; });
  stage.Step("a developer skips a day", [=] { season->SetCheatSkipAdjustment(TimeSpan::FromDays(1)); });
  stage.Expect("the season has less", [=] { return Says(season) == "1 d 4 h"; }, 0.1f);
});

}  // namespace lumaro
