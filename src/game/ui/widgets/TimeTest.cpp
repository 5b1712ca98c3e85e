#include <gtest/gtest.h>
#include "engine/loop/FrameLoop.h"
#include "engine/ui/Image.h"
#include "game/componentlibrary/widgets/TimeElementIndividualLabels.h"
#include "game/text/SwayText.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/TimeElementExtensions.h"

namespace lumaro {

static TimeSpan Span(int days, int hours, int minutes, double seconds) {
  return TimeSpan::FromSeconds(((days * 24 + hours) * 60 + minutes) * 60 + seconds);
}

TEST(TimeElement, ShowsFinerUnitsAsTheEndComesNear) {
  UseTexts({"widgets"});
  const struct {
    TimeSpan span;
    const char* text;
    int minutesBelow = 0, secondsBelow = 0;
  } cases[] = {
      {Span(30, 0, 0, 0), "1 month"},
      {Span(28, 0, 0, 0), "28 d"},
      {Span(21, 0, 30, 0), "3 weeks"},
      {Span(7, 0, 10, 0), "1 week"},
      {Span(7, 0, 31, 0), "7 d"},
      {Span(7, 2, 0, 0), "7 d 2 h"},
      {Span(0, 2, 30, 0), "2 h"},
      {Span(0, 1, 30, 20), "1 h 30 min"},
      {Span(0, 0, 59, 10), "59 min"},
      {Span(0, 0, 45, 10), "46 min"},
      {Span(0, 0, 4, 30.5), "4 min 31 s"},
      {Span(0, 0, 4, 0), "4 min"},
      {Span(0, 0, 0, 59.5), "59 s"},
      {Span(0, 0, 0, 45.2), "46 s"},
      {Span(0, 0, 0, -1), "0 s"},
      {Span(0, 5, 30, 0), "5 h 30 min", 6},
      {Span(0, 0, 41, 7), "41 min 7 s", 0, 60},
      {Span(0, 3, 0, 7), "3 h", 0, 60}};
  for (auto& c : cases)
    EXPECT_EQ(TimeElement::GenerateTextForTimeSpan(
                  TimeElement::TimeState::CountdownTime, c.span, c.minutesBelow, c.secondsBelow)
                  .ToString(),
              c.text);
}

TEST(TimeElement, FeedsItsRingAndItsLabels) {
  UseTexts({"widgets"});
  RegisterComponents<TimeElementCircleFill, TimeElementIndividualLabels>();
  auto stage = New<Stage>();
  SceneObject& page = ShowWidgets(*stage, R"(
      {"name": "Timer", "use": "widgets/TimeLeftChip", "set": {"TimeElement": {"extensions": ["@Ring", "@Hours"]}}},
      {"name": "Ring", "rect": {}, "components": [{"type": "Image"}, {"type": "TimeElementCircleFill", "fields": {"fillImage": "@Ring",
        "colorTargets": ["@Ring"], "colorSteps": [{"atSecondsLeft": 60, "color": "#FF0000FF"}, {"atSecondsLeft": 120, "color": "#00FF00FF"}]}}]},
      {"name": "Minutes", "use": "widgets/LabelText", "set": {"SwayText": {"localisedKey": "time-element-m"}}},
      {"name": "Hours", "use": "widgets/LabelText", "components": [
        {"type": "TimeElementIndividualLabels", "fields": {"hoursLabel": "@Hours", "minutesLabel": "@Minutes"}}]})");
  auto* timer = PartOf<TimeElement>(page, "Timer");
  auto* ring = PartOf<Image>(page, "Ring");
  timer->SetTimeText(Span(0, 2, 0, 0));
  timer->SetTimeText(Span(0, 1, 30, 0));
  EXPECT_FLOAT_EQ(ring->FillAmount(), 0.75f);
  EXPECT_EQ(ring->Tint(), (Color{0, 1, 0, 1})) << "above all steps: the last";
  EXPECT_EQ(PartOf<SwayText>(page, "Hours")->Text() + "|" + PartOf<SwayText>(page, "Minutes")->Text(), "1|30 min");
  timer->SetTimeText(Span(0, 0, 0, 59));
  EXPECT_EQ(ring->Tint(), (Color{1, 0, 0, 1}));
}

}  // namespace lumaro
