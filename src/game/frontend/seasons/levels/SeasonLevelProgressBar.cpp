#include "game/frontend/seasons/levels/SeasonLevelProgressBar.h"

#include "engine/tween/Tweens.h"
#include "game/audio/NoxAudio.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/theme/ProgressBar.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr float kFastestCount = 2.5f;  // times the speed at which a whole level is counted

void SeasonLevelProgressBar::OnStarted() {
  if (!autoRegisterTotalizer || !Currency()) return;
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* hud) {
         currencyHud = hud;
         hud->RegisterTotalizer(this);
       }});
}

void SeasonLevelProgressBar::OnDestroyed() {
  if (currencyHud) currencyHud->UnregisterTotalizer(this);
}

config::CurrencyDefinition* SeasonLevelProgressBar::Currency() const { return userSeasons->SeasonPointsCurrency(); }

void SeasonLevelProgressBar::SetNewValue(int newValue, CurrencyTotaliserSource source) {
  CurrencyTotalizerElement::SetNewValue(newValue, source);
  Draw(float(newValue));
}

void SeasonLevelProgressBar::StartCurrencyChange() {
  if (auto* sound = gameConfig->Audio->SeasonBarFillStart()) eventBus->Fire(PostAudioTrigger{sound});
}

void SeasonLevelProgressBar::EndCurrencyChange() {
  if (auto* sound = gameConfig->Audio->SeasonBarFillEnd()) eventBus->Fire(PostAudioTrigger{sound});
}

void SeasonLevelProgressBar::Draw(float seasonPoints) {
  DrawWithin(userSeasons->FindLevelIndexForPoints(int(seasonPoints)), seasonPoints);
}

void SeasonLevelProgressBar::DrawWithin(int levelIndex, float seasonPoints) {
  const int start = userSeasons->GetPointsRequiredForIndex(levelIndex);
  const int required = userSeasons->GetPointsRequiredForIndex(levelIndex + 1) - start;  // below 1 after the last level
  const int points = int(std::nearbyint(seasonPoints));

  bar->Owner()->SetActive(userSeasons->ActiveSeason() != nullptr);
  bar->SetValue(required < 1 ? 1 : std::clamp((seasonPoints - float(start)) / float(required), 0.0f, 1.0f));
  if (currentSeasonLevelTxt)
    currentSeasonLevelTxt->SetLoc(SwayLang::GetTranslator("season-level").Bind("level", levelIndex + 1));
  if (amountsTxt && required < 1) amountsTxt->ClearLoc();
  else if (amountsTxt)
    amountsTxt->SetLoc(
        SwayLang::GetTranslator("case-element-counter-and-required")
            .Bind("counter", std::max(0, points - start))
            .Bind("required", required));
  OnDrawn.Dispatch(points);
}

Task<> SeasonLevelProgressBar::CountUp(int from, int to, Func<float> speed) {
  const int level = userSeasons->FindLevelIndexForPoints(from);
  const int span = userSeasons->GetPointsRequiredForIndex(level + 1) - userSeasons->GetPointsRequiredForIndex(level);
  const float share = float(to - from) / float(std::max(span, 1));
  const float pace = std::clamp(1 + kFastestCount * (1 - share), 1.0f, kFastestCount);
  auto draw = [this, level](float points) {
    DrawWithin(level, points);
    if (const auto& pitch = gameConfig->SeasonSettings->levelBarProgressRtpc)
      eventBus->Fire(PostAudioRTPC{pitch, bar->Value(), Owner()});
  };
  Tween count = ValueTo(Func<float>{this, [from] { return float(from); }}, Callback<float>{this, draw}, float(to),
                        Motion::kNumbers.seconds / pace);
  for (; count.IsPlaying(); co_await NextFrame()) count.SetTimeScale(speed());
}

}  // namespace lumaro
