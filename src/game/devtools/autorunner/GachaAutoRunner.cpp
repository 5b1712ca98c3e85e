#include "game/devtools/autorunner/GachaAutoRunner.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/EventSystem.h"
#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/boxslots/dialogs/CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/OpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/rewards/boxes/opening/OpenRecordBoxDialog.h"
#include "game/robot/Finger.h"
#include "game/robot/careless/Surroundings.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

using logic::CampaignGachaBoxesSystem;

static constexpr float kBetweenLooks = 0.4f, kTouch = 0.05f;  // seconds
static constexpr int kLooksBeforeAnything = 50;
static constexpr float kLongestOpening = 120;  // seconds; a box can contain more boxes

static DateTime RulesTime(logic::IVexorTime& time) { return time.ExecutionTimestamp(); }

// ---- Moving on from any screen

// The controls that lead on from the screens between two songs, as "Name" or "Parent/Name".
static constexpr std::string_view kWaysOn[] = {
    "Fan/Song",       "Songs/Keep",       "Options/Option", "Button_Continue", "Home",          "Page/Continue",
    "Buttons/Accept", "Buttons/Continue", "Buttons/Claim",  "Buttons/Confirm", "Rows/Answer",   "Continue",
    "Songs/Song",     "Page/Confirm",     "Buttons/Ready",  "Bubble/Paper",    "Buttons/Close", "Close",
    "Top/Back"};

// Returns the next of these controls that can be touched. Each call starts with the control after the last one, because
// some screens first need a choice and then a confirmation.
static SceneObject* WayOn(std::size_t& turn) {
  if (!EventSystem::Current() || !EventSystem::Current()->ActiveAndEnabled()) return nullptr;
  const std::vector<RectTransform*> places = FindComponents<RectTransform>();
  for (std::size_t tried = 0; tried < std::size(kWaysOn); ++tried) {
    const std::string_view way = kWaysOn[turn++ % std::size(kWaysOn)];
    const std::size_t slash = way.find('/');
    const std::string_view name = slash == way.npos ? way : way.substr(slash + 1);
    const std::string_view parent = slash == way.npos ? "" : way.substr(0, slash);
    for (RectTransform* place : places) {
      if (place->Name() != name || (!parent.empty() && (!place->Parent() || place->Parent()->Name() != parent)))
        continue;
      if (Finger::WhatHinders(*place->Owner()).empty()) return place->Owner().get();
    }
  }
  return nullptr;
}

bool GachaAutoRunner::IsHome() {
  auto* home = FindScreen<PlaySongScreen>();
  if (!home || !EventSystem::Current() || !EventSystem::Current()->ActiveAndEnabled()) return false;
  for (RectTransform* place : home->Owner()->GetComponentsInChildren<RectTransform>())
    if (place->Name() == "Play") return Finger::WhatHinders(*place->Owner()).empty();
  return false;
}

// Closes a dialog that has no other control than its back arrow.
static void CloseDialog() {
  if (auto* dialog = FindScreen<UIDialog>()) dialog->OnBackKey();
}

std::string GachaAutoRunner::OpenScreens() {
  std::string names;
  for (const std::string& name : Surroundings::Screens()) names += Concat(names.empty() ? "" : ", ", name);
  return names;
}

// Returns any control of a screen that covers the home screen. This helps when none of kWaysOn leads on.
static std::optional<Vec2> AnyControl(std::size_t turn) {
  std::vector<Surroundings::Control> controls = Surroundings::Controls();
  std::erase_if(controls, [](const Surroundings::Control& control) {
    return control.path.starts_with("PlaySongScreen") || control.path.starts_with("MainMenu") ||
           control.path.starts_with("CurrencyHUD");
  });
  return controls.empty() ? std::nullopt : std::optional(controls[turn % controls.size()].middle);
}

Task<> GachaAutoRunner::GoOnUntil(std::function<bool()> isReached, std::string whatFor, float patience,
                                  float pauseBeforeTouch) {
  std::size_t turn = 0;
  std::size_t looks = 0;
  for (float waited = 0; !isReached(); waited += kBetweenLooks) {
    if (FindScreen<ErrorPopupScreen>()) throw Error("the game shows an error");
    if (waited > patience) throw Error(Concat("it does not get to ", whatFor, " from: ", OpenScreens()));
    ++looks;
    std::optional<Vec2> place;
    if (const SceneObject* way = WayOn(turn)) place = Finger::MiddleOf(*way);
    if (looks > kLooksBeforeAnything && looks % 2 == 0) place = AnyControl(looks / 2);
    if (place) {
      co_await Wait(pauseBeforeTouch);
      Finger::Touch(TouchPhase::Began, *place);
      co_await Wait(kTouch);
      Finger::Touch(TouchPhase::Ended, *place);
    } else if (looks > kLooksBeforeAnything) {
      CloseDialog();
    }
    co_await Wait(kBetweenLooks);
  }
}

// ---- Boxes

bool GachaAutoRunner::HasSongToGive(const config::CampaignGachaBoxSlotTemplate& slot) {
  const auto* box = Resolve<CampaignGachaBoxesSystem>()->GetGachaBox(slot);
  return box && Resolve<logic::GachaBoxSystem>()->HasSongToGiveFrom(*box);
}

Task<> GachaAutoRunner::OpenAllBoxes() {
  auto* boxes = Resolve<CampaignGachaBoxesSystem>();
  std::vector<Slot> full;
  for (const auto& slot : boxes->GetActiveSlots())
    if (slot.template_() && boxes->GetGachaBox(*slot.template_())) full.emplace_back(slot.template_());
  if (full.empty()) co_return;
  const Slot mainSlot = full.front();
  if (HasSongToGive(*mainSlot) && boxes->CanCountdownBegin(*mainSlot, RulesTime(*Resolve<logic::IVexorTime>()))) {
    co_await StartCampaignBoxCountdown(mainSlot);
    co_await ShortPause();
  }
  std::ranges::rotate(full, full.begin() + 1);
  for (const Slot& slot : full) {
    co_await OpenCampaignBoxAnyWayPossible(slot);
    co_await ShortPause();
  }
}

Task<> GachaAutoRunner::OpenCampaignBoxAnyWayPossible(Slot slotTemplate) {
  co_await WaitForAllCampaignBoxDialogsToClose();
  if (!HasSongToGive(*slotTemplate)) co_return;
  auto* boxes = Resolve<CampaignGachaBoxesSystem>();
  auto now = [] { return RulesTime(*Resolve<logic::IVexorTime>()); };
  if (boxes->CanSlotBeForceOpened(*slotTemplate, now())) {
    co_await ForceCampaignGachaBoxOpen(slotTemplate);
  } else if (boxes->CanCountdownBegin(*slotTemplate, now())) {
    co_await StartCampaignBoxCountdown(slotTemplate);
    co_await SkipCampaignGachaBoxCountdown(slotTemplate);
  } else if (boxes->IsCountingDown(*slotTemplate, now())) {
    co_await SkipCampaignGachaBoxCountdown(slotTemplate);
  }
  if (Resolve<CampaignGachaBoxesSystem>()->CanBeClaimed(*slotTemplate, now()))
    co_await OpenClaimableCampaignGachaBox(slotTemplate);
  co_await ShortPause();
}

// When countdowns are queued automatically, the game shows no confirmation dialog.
Task<> GachaAutoRunner::StartCampaignBoxCountdown(Slot slotTemplate) {
  co_await WaitForAllCampaignBoxDialogsToClose();
  ResolveFromFrontendContext<CampaignGachaBoxesVisualController>()->StartSlotCountdown(slotTemplate);
  if (!Resolve<CampaignGachaBoxesSystem>()->IsAutoQueueEnabled())
    co_await Confirm<OpenCampaignGachaBoxConfirmationDialog>();
}

Task<> GachaAutoRunner::ForceCampaignGachaBoxOpen(Slot slotTemplate) {
  const auto price = Resolve<CampaignGachaBoxesSystem>()->GetAmountToForceOpen(*slotTemplate);
  if (price.IsSuccess()) GiveCurrency(price.Currency, price.Amount);
  ResolveFromFrontendContext<CampaignGachaBoxesVisualController>()->ForceOpenSlot(slotTemplate);
  co_await Confirm<CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog>();
  co_await WatchOpening();
}

Task<> GachaAutoRunner::SkipCampaignGachaBoxCountdown(Slot slotTemplate) {
  const DateTime now = RulesTime(*Resolve<logic::IVexorTime>());
  const auto price = Resolve<CampaignGachaBoxesSystem>()->GetAmountToSkip(*slotTemplate, now);
  if (price.IsSuccess()) GiveCurrency(price.Currency, price.Amount);
  ResolveFromFrontendContext<CampaignGachaBoxesVisualController>()->SkipSlot(slotTemplate);
  co_await Confirm<SkipCampaignGachaBoxCountdownConfirmationDialog>();
  co_await WatchOpening();
}

Task<> GachaAutoRunner::OpenClaimableCampaignGachaBox(Slot slotTemplate) {
  ResolveFromFrontendContext<CampaignGachaBoxesVisualController>()->ClaimSlot(slotTemplate);
  co_await WatchOpening();
}

template <class Dialog>
Task<> GachaAutoRunner::Confirm() {
  const Ref<Dialog> dialog = co_await WaitUntilScreenActive<Dialog>();
  co_await Wait(0.5f);
  if (dialog) PressFieldButton(*dialog, "confirmationButton");
  co_await WaitUntilScreenInactive<Dialog>();
}

Task<> GachaAutoRunner::WatchOpening() {
  co_await WaitUntilScreenActive<OpenCaseFlow>();
  co_await GoOnUntil(
      [] { return !FindScreen<OpenCaseFlow>() && IsHome(); }, "the end of a box", kLongestOpening, watching.atEachStep);
  Logger::LogCh(kRunnerChannel, "Opened a box");
  co_await Wait(watching.afterBox);
}

Task<> GachaAutoRunner::WaitForAllCampaignBoxDialogsToClose() {
  co_await WaitUntilScreenInactive<SkipCampaignGachaBoxCountdownConfirmationDialog>();
  co_await WaitUntilScreenInactive<OpenCampaignGachaBoxConfirmationDialog>();
  co_await WaitUntilScreenInactive<CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog>();
  co_await WaitUntilScreenInactive<OpenRecordBoxDialog>();
}

void GachaAutoRunner::GiveCurrency(const config::CurrencyDefinition* currency, int amount) {
  auto audit = New<vantor::commands::Cheat_VexorAudit>(Resolve<config::GameConfig>()->Root());
  audit->cheat = vantor::commands::CheatType::Currency;
  audit->value1 = amount;
  audit->longvalue1 = currency->id;
  Resolve<logic::VexorLegacyClient>()->Execute(audit);
}

}  // namespace lumaro
