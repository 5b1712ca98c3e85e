/*
 * Gives the overlay's panels their life cycle and shared actions. OnStarted builds the rows and
 * refreshes them once, and OnEnabled refreshes them on later showings. Cheat sends a command to
 * the client and updates the screens that depend on it, while FlushAndRestart ends with a restart
 * event.
 */
#include "game/devtools/qa/overlay/QAOverlayElement.h"

#include "game/app/lifecycle/RestartEvent.h"
#include "game/devtools/qa/overlay/QAOverlayDialog.h"
#include "game/services/cheats/ICheatUtils.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/OverlayWidget.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro {

void QAOverlayElement::OnStarted() {
  Build({*injector, Placement()});
  isBuilt = true;
  Refresh();
}

void QAOverlayElement::OnEnabled() {
  // On the first showing this can run before OnStarted, when Refresh would find no rows.
  if (isBuilt) Refresh();
}

void QAOverlayElement::Cheat(CheatType cheat, int value1, int value2, std::string string1, std::int64_t longValue1) {
  // Goes to the cheat utilities and not through a command, so the currency counters aren't updated
  // here.
  if (cheat == CheatType::SkipTime) return cheatUtils->SkipTime(value1);
  const auto audit = New<vantor::commands::Cheat_VexorAudit>(gameConfig->Root());
  audit->cheat = cheat;
  audit->value1 = value1;
  audit->value2 = value2;
  audit->string1 = std::move(string1);
  audit->longvalue1 = longValue1;
  const Ref<logic::Transaction> given = vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit);
  ShowCurrencies();
  if (!given) return;

  if (cheat == CheatType::Currency || cheat == CheatType::ForceGachaBox)
    refreshCampaignGachaBoxVisualsEvent->Dispatch({});
  if (cheat == CheatType::UnlockAllSongs || cheat == CheatType::UnlockSong) collectionChangedEvent->Dispatch({});
}

void QAOverlayElement::ShowCurrencies() {
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [](CurrencyHUD* hud) {
         if (hud) hud->UpdateAllToLastSeenValue();  // null during a song
       }});
}

void QAOverlayElement::FlushAndRestart() {
  // The flag is never reset, so a second call while the flush is running starts nothing.
  if (!std::exchange(isRestarting, true)) coroutineRunner->StartCoroutine(FlushAndRestartCoroutine());
}

Task<> QAOverlayElement::FlushAndRestartCoroutine() {
  {
    // The braces release the lock before the restart event is dispatched.
    const InteractionLock lock(*eventBus, "Cheat.FlushAndRestartCoroutine");
    co_await cheatUtils->FlushAuditsAndRpcs();
  }
  restartEventDispatcher->Dispatch({});
}

void QAOverlayElement::Close() {
  // Does nothing for a panel that has no QAOverlayDialog above it.
  const auto* dialog = GetComponentInParent<QAOverlayDialog>();
  if (auto* widget = dialog ? dialog->GetComponentInChildren<OverlayWidget>(/*includeInactive=*/true) : nullptr)
    widget->ToggleState();
}

}  // namespace lumaro
