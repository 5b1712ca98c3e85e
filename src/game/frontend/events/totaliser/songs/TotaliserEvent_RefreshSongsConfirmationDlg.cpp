#include "game/frontend/events/totaliser/songs/TotaliserEvent_RefreshSongsConfirmationDlg.h"

#include "engine/scene/SceneObject.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"

namespace lumaro {

using Confirmation = TotaliserEvent_RefreshSongsConfirmationDlg;

void Confirmation::OnInjected() {
  EventDialog::OnInjected();
  confirmButton->AddListener({this, [this] {
                                if (CanClose()) RunToTheEnd(Confirm());
                              }});
}

void Confirmation::Setup(logic::LiveOpsTotaliserEvent& event, Callback<> onRefreshed) {
  SetTotaliser(event);
  onComplete = std::move(onRefreshed);
  const DateTime anyway = event.Data().nextRefreshTime();
  if (timeWarning)
    timeWarning->SetActive(
        anyway - vantorTime->Timestamp() < event.Settings().timeRemainingForSongRefreshConfirmationDlg());
  if (timeElement) timeElement->InitialiseWithDebugOffset(anyway);
  if (event.FreeToRefreshSongs()) cost->SetAsFree();
  else
    cost->Initialise(logic::CurrencyAmounts::Create(
        *gameConfig->CommonCurrencies->HardCurrency(), event.PayToRefreshAllSongsCost()));
}

Task<> Confirmation::Confirm() {
  if (!co_await totaliserEventsFrontEnd->PayToRefreshSongs(&Totaliser())) co_return;
  onComplete();
  Close();
}

}  // namespace lumaro
