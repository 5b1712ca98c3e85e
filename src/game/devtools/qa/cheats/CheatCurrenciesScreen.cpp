#include "game/devtools/qa/cheats/CheatCurrenciesScreen.h"

#include "core/text/ParseNumber.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/config/DeveloperSettings.h"
#include "game/devtools/qa/cheats/CheatCurrencyElement.h"
#include "game/devtools/qa/overlay/PanelRows.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/songconfig.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

static void PresentUnseenRewards() {
  if (auto* popups = (*DiSceneContext::Current)->Container()->Resolve<PostTransitionPopups>())
    popups->ForceTransactionAnimations();
}

using vantor::commands::Cheat_VexorAudit;
using vantor::commands::CheatType;

void CheatCurrenciesScreen::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, cancelButton);
  okButton->AddListener({this, &CheatCurrenciesScreen::OnSubmit});
  giveBeatmapButton->AddListener({this, &CheatCurrenciesScreen::OnGiveBeatmap});
  CurrencyElement->Owner()->SetActive(false);
}

void CheatCurrenciesScreen::Setup() {
  if (Elements.empty()) {
    for (config::CurrencyDefinition& currency : gameConfig->Currencies) {
      if (currency.deprecated) continue;
      Elements.emplace_back(
          engineFactory->InstantiateFromPrefab(CurrencyElement, CurrencyElement->Placement()->Parent()));
      Elements.back()->Owner()->SetActive(true);
      Elements.back()->CurrencyDefinition = &currency;
    }
  }
  for (const Ref<CheatCurrencyElement>& element : Elements) {
    element->CurrencyLabel->SetText(element->CurrencyDefinition->idLabel);
    element->CurrencyValueInput->SetText(
        Concat(profile->Currencies->GetActualValue(element->CurrencyDefinition.get())));
  }
}

std::optional<std::vector<CheatCurrenciesScreen::Change>> CheatCurrenciesScreen::ReadChanges() const {
  std::vector<Change> changes;
  for (const Ref<CheatCurrencyElement>& element : Elements) {
    const std::optional<int> typed = ParseNumber<int>(element->CurrencyValueInput->Text());
    if (!typed) return {};
    const std::int64_t difference =
        std::int64_t{*typed} - profile->Currencies->GetActualValue(element->CurrencyDefinition.get());
    if (difference != static_cast<int>(difference)) return {};
    if (difference != 0) changes.push_back({element->CurrencyDefinition, static_cast<int>(difference)});
  }
  return changes;
}

void CheatCurrenciesScreen::OnSubmit() {
  if (!CanClose()) return;  // ignores a second tap
  const bool autoComplete = developerSettings->CheatTransactionAutoComplete.Value();
  const std::optional<std::vector<Change>> changes = ReadChanges();
  if (!changes) return Logger::Warn("Nothing is changed: each currency needs a whole number that fits");
  for (const Change& change : *changes) {
    const auto audit = New<Cheat_VexorAudit>(gameConfig->Root());
    audit->cheat = CheatType::Currency;
    audit->value1 = change.difference;
    audit->longvalue1 = change.currency->id;
    audit->dontMarkTransactionsAsSeen = !autoComplete;
    if (const auto transaction = vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit))
      Present(*transaction, autoComplete);
  }
  Close();
}

void CheatCurrenciesScreen::Present(const logic::Transaction& transaction, bool autoComplete) {
  if (autoComplete) {
    std::vector<Ptr<config::CurrencyDefinition>> changed;
    for (config::CurrencyDefinition* currency : transactionStepRewarderHelper->GetAllCurrenciesChanged(transaction))
      changed.emplace_back(currency);
    screenManager->RequestScreen<CurrencyHUD>(
        {this, [changed](CurrencyHUD* hud) {
           if (hud) hud->UpdateCurrenciesToLastSeenValue(changed);
         }});
    return;
  }
  screenManager->RequestScreen<PlaySongScreen>(
      {this, [](PlaySongScreen* home) {
         if (home && home->State() == ScreenState::Active) PresentUnseenRewards();
       }});
}

// Accepts an id as it is copied from a table, too: " 1,204" or "1204.0".
static std::optional<std::uint32_t> ReadId(std::string text) {
  std::erase_if(text, [](char letter) { return letter == ',' || letter == ' '; });
  if (text.starts_with('+')) text.erase(0, 1);
  const std::size_t point = text.find('.');
  if (point != std::string::npos && text.find_first_not_of('0', point + 1) == std::string::npos) text.resize(point);
  return ParseNumber<std::uint32_t>(text);
}

// Finds a beatmap by its id, or by its label, such as "comet".
static const config::BeatmapTemplate* FindBeatmap(const songconfig::SongConfig& songs, const std::string& typed) {
  const std::optional<std::uint32_t> id = ReadId(typed);
  if (const auto* beatmap = id ? songs.Beatmaps.ById(*id) : nullptr) return beatmap;
  for (const config::BeatmapTemplate& beatmap : songs.Beatmaps)
    if (beatmap.idLabel == typed) return &beatmap;
  return nullptr;
}

void CheatCurrenciesScreen::OnGiveBeatmap() {
  const std::string& typed = giveBeatmapField->Text();
  const config::BeatmapTemplate* beatmap = FindBeatmap(*songConfig, typed);
  if (!beatmap) return Logger::Warn(Concat("No beatmap is given: none has the id or label '", typed, "'"));
  const auto audit = New<Cheat_VexorAudit>(gameConfig->Root());
  audit->cheat = CheatType::UnlockSong;
  audit->longvalue1 = beatmap->id;
  vexorClient->Execute(audit);
  giveBeatmapField->SetText("");  // shows the tester that it was given
}

}  // namespace lumaro
