#include "game/frontend/results/AttemptsLeft.h"

#include "core/collections/ListQueries.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

void RhythmGameContinueScreen_AttemptLeftElement::Set(bool isOn) {
  if (isOn) {
    if (attemptUsedAnimation) attemptUsedAnimation->Rewind();
    SetActiveIfExists(AttemptCounterFull, true);
    if (auto* group = AttemptCounterFull ? AttemptCounterFull->GetComponent<CanvasGroup>() : nullptr)
      group->SetAlpha(1);
  }
  SetActiveIfExists(AttemptCounterEmpty, !isOn);
}

void RhythmGameContinueScreen_AttemptsLeftElement::Set(int left, int total) {
  if (!attemptPrefab) return;
  while (static_cast<int>(attempts.size()) < total)
    attempts.push_back(Instantiate(*attemptPrefab, attemptPrefab->Owner()->Transform()->Parent()));
  for (int i = 0; i < static_cast<int>(attempts.size()); ++i) {
    attempts[i]->Owner()->SetActive(i < total);
    attempts[i]->Set(i <= left);
  }
}

void RhythmGameContinueScreen_AttemptsLeftElement::PlayAnimationForCurrentAttempt(int left) {
  if (const auto used = GetSafe(attempts, left)) used->PlayAnimation();
}

}  // namespace lumaro
