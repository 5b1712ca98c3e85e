#include "game/rhythmgame/surroundings/StageLight.h"

#include <gtest/gtest.h>

namespace lumaro {

namespace {

float Brightness(Color color) { return 0.3f * color.r + 0.6f * color.g + 0.1f * color.b; }

struct Stage {
  StageLight light;
  double beat = 0;
  explicit Stage(const Papers& papers) { light.ShowSong(papers); }
  // Two beats a second. `see` is called in each frame.
  template <class See> void Play(float seconds, See see) {
    for (float passed = 0; passed < seconds; passed += 0.02f) {
      beat += 0.04;
      light.Advance(0.02f, static_cast<float>(beat - std::floor(beat)) / 2);
      see();
    }
  }
  void Play(float seconds) {
    Play(seconds, [] {});
  }
  float Sum() const {
    float sum = 0;
    for (int sheet = 0; sheet < 5; ++sheet) sum += Brightness(light.Tone(sheet));
    return sum;
  }
};

}  // namespace

TEST(StageLight, NobodyPlaysInTheDark) {
  for (const Papers& papers : AllPapers()) {
    Stage stage(papers);
    stage.Play(2.4f);
    const float atStart = stage.Sum();
    EXPECT_GT(Brightness(stage.light.Tone(4)), 0.25f) << papers.name;
    for (int miss = 0; miss < 20; ++miss) stage.light.Miss();
    stage.Play(2);
    EXPECT_NEAR(stage.Sum(), atStart, 0.01f) << papers.name << ": it never gets darker than at the start";
    for (int note = 1; note <= 100; ++note) note % 11 ? stage.light.Hit() : stage.light.Miss();
    stage.Play(2);
    EXPECT_GT(stage.Sum(), atStart * 1.15f) << papers.name << ": whoever hits nine of ten sees more light";
  }
}

TEST(StageLight, OnAWideScreenTheSidesAreLitToo) {
  for (const Papers& papers : AllPapers()) {
    Stage narrow(papers), wide(papers);
    narrow.light.ShowWidth(0.75f);
    wide.light.ShowWidth(1.78f);
    narrow.Play(2.4f);
    wide.Play(2.4f);
    EXPECT_GT(Brightness(wide.light.Tone(2)), 1.3f * Brightness(narrow.light.Tone(2))) << papers.name;
  }
}

TEST(StageLight, AMissTakesOneStepAway) {
  Stage stage(PapersNamed("lagoon"));
  stage.light.ShowSteps(3, /*instant=*/false);
  stage.light.Miss();
  stage.light.ShowSteps(0, /*instant=*/false);  // the streak is lost
  stage.Play(2);
  EXPECT_FLOAT_EQ(stage.light.Steps(), 2);
}

TEST(StageLight, EachChorusHasColoursOfItsOwn) {
  for (const Papers& papers : AllPapers()) {
    Stage stage(papers);
    auto seen = [&](StageLight::Part part) {
      stage.light.Begin(part, stage.beat);
      stage.Play(3);
      return stage.light.Tone(3);
    };
    auto differ = [](Color a, Color b) { return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b); };
    const Color verse = seen(StageLight::Part::Verse), first = seen(StageLight::Part::Chorus);
    EXPECT_LT(differ(seen(StageLight::Part::Verse), verse), 0.01f) << papers.name;
    const Color second = seen(StageLight::Part::Chorus);
    EXPECT_GT(differ(first, verse), 0.3f) << papers.name;
    EXPECT_GT(differ(second, verse), 0.3f) << papers.name;
    EXPECT_GT(differ(second, first), 0.3f) << papers.name;
    stage.beat -= 8;
    EXPECT_LT(differ(seen(StageLight::Part::Chorus), second), 0.1f) << papers.name << ": it began again after a pause";
  }
}

TEST(StageLight, NotesAreBrighterUntilTheLastOneWasPlayed) {
  for (const Papers& papers : AllPapers()) {
    Stage stage(papers);
    stage.light.ShowSteps(3, /*instant=*/true);
    float brightest = 0;
    for (auto part : {StageLight::Part::Chorus, StageLight::Part::Verse, StageLight::Part::Chorus,
                      StageLight::Part::Chorus, StageLight::Part::Calm}) {
      stage.light.Begin(part, stage.beat);
      stage.Play(4, [&] { brightest = std::max(brightest, Brightness(stage.light.Tone(4))); });
    }
    EXPECT_LT(brightest, Brightness(light::kLampCore) - 0.15f) << papers.name;
    const float before = stage.Sum();
    stage.light.Finish();
    stage.Play(2);
    const float finale = stage.Sum();
    EXPECT_GT(finale, before * 1.2f) << papers.name;
    stage.light.GoOn();
    stage.Play(0.04f);
    EXPECT_GT(stage.Sum(), finale * 0.85f) << papers.name << ": it fades";
    stage.Play(2);
    EXPECT_LT(stage.Sum(), before * 1.2f) << papers.name;
  }
}

}  // namespace lumaro
