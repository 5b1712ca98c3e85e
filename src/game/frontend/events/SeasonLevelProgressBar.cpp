#include "game/frontend/events/SeasonLevelProgressBar.h"

#include "engine/tween/Tweens.h"
#include "game/audio/NoxAudio.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/Theme.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr float kFastestCount = 2.5f;  // small gains count up to this many times faster than a complete level

void SeasonLevelProgressBar::OnStarted() {
  if (autoRegisterTotalizer) Register();
}

void SeasonLevelProgressBar::Register() {
  if (!Currency() || isRegistered) return;
  isRegistered = true;
  seasonLevelUp->Add(this, &Self::OnLeveledUp);
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* hud) {
         currencyHud = hud;
         if (hud && isRegistered) hud->RegisterTotalizer(this);
       }});
}

void SeasonLevelProgressBar::Unregister() {
  if (!std::exchange(isRegistered, false)) return;
  if (seasonLevelUp) seasonLevelUp->Remove(this, &Self::OnLeveledUp);
  if (currencyHud) currencyHud->UnregisterTotalizer(this);
}

// The points of a purchased level do not fly into the bar.
void SeasonLevelProgressBar::OnLeveledUp(const logic::Season_LeveledUpEvent& event) {
  if (event.UsedGems) UpdateToLatestValues();
}

config::CurrencyDefinition* SeasonLevelProgressBar::Currency() const { return userSeasons->SeasonPointsCurrency(); }

float SeasonLevelProgressBar::FillPercent() const { return bar->Value(); }

void SeasonLevelProgressBar::SetNewValue(int newValue, CurrencyTotaliserSource source) {
  CurrencyTotalizerElement::SetNewValue(newValue, source);
  Draw(float(newValue));
}

void SeasonLevelProgressBar::SetFilling(bool filling) {
  if (std::exchange(isFillingUpBar, filling) == filling) return;
  auto* sound = filling ? gameConfig->Audio->SeasonBarFillStart() : gameConfig->Audio->SeasonBarFillEnd();
  if (sound) eventBus->Fire(PostAudioTrigger{sound});
}

void SeasonLevelProgressBar::Draw(float seasonPoints, std::optional<int> levelIndexOverride) {
  drawnPoints = seasonPoints;
  const int last = userSeasons->LastReachableLevelIndex();
  const int levelIndex = std::min(
      levelIndexOverride ? *levelIndexOverride - 1 : userSeasons->FindLevelIndexForPoints(int(seasonPoints)), last);
  const int start = userSeasons->GetPointsRequiredForIndex(levelIndex);
  const int required = levelIndex < last ? userSeasons->GetPointsRequiredForIndex(levelIndex + 1) - start : 0;
  const int points = int(std::nearbyint(seasonPoints));

  bar->Owner()->SetActive(userSeasons->ActiveSeason() != nullptr);
  bar->SetValue(required < 1 ? 1 : std::clamp((seasonPoints - float(start)) / float(required), 0.0f, 1.0f));
  if (seasonLevelTxt) seasonLevelTxt->SetLoc(std::min(levelIndex, last - 1) + 2);
  if (currentSeasonLevelTxt)
    currentSeasonLevelTxt->SetLoc(SwayLang::GetTranslator("season-level").Bind("level", levelIndex + 1));
  if (amountsTxt && required < 1) {
    amountsTxt->ClearLoc();
  } else if (amountsTxt) {
    const int counter = std::max(0, points - start);
    amountsTxt->SetLoc(
        SwayLang::GetTranslator("case-element-counter-and-required")
            .Bind("counter", counter)
            .Bind("required", required));
  }
  OnDrawn.Dispatch(points);
}

// A small gain counts faster than a complete level.
Task<> SeasonLevelProgressBar::CountUp(int from, int to, Func<float> speed) {
  const int level = userSeasons->FindLevelIndexForPoints(from);
  const int next = userSeasons->GetPointsRequiredForIndex(level + 1);
  const int span = next - userSeasons->GetPointsRequiredForIndex(level);
  const float share = to >= next || span < 1 ? 1 : float(to - from) / float(span);
  const float pace = std::clamp(1 + kFastestCount * (1 - share), 1.0f, kFastestCount);

  const Func<float> start{this, [from] { return float(from); }};
  const Callback<float> draw{this, [this, level](float points) { DrawCounted(points, level); }};
  Tween count = ValueTo(start, draw, float(to), Motion::kNumbers.seconds / pace);
  while (count.IsPlaying()) {
    count.SetTimeScale(speed());
    co_await NextFrame();
  }
}

void SeasonLevelProgressBar::DrawCounted(float points, int levelIndex) {
  const bool digitChanges = drawnPoints && int(*drawnPoints) != int(points);
  Draw(points, levelIndex + 1);
  if (const auto& pitch = gameConfig->SeasonSettings->levelBarProgressRtpc)
    eventBus->Fire(PostAudioRTPC{pitch, FillPercent(), Owner()});
  if (digitChanges && digitChangedAni && !digitChangedAni->IsPlaying()) digitChangedAni->PlayFromStart();
}

}  // namespace lumaro
