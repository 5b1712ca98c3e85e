#include "game/ui/controls/EventHeaderElement.h"

#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/time/TimeElement.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "model/imagestreaming.h"

namespace lumaro {

// Events come from the server in the player's language; those that ship with the game name texts by their ids.
static std::string InWords(const std::string& text) { return Lang::HasTran(text) ? Lang::Tran(text) : text; }

void EventHeaderElement::Setup(const logic::LiveOpsEvent& event) {
  Setup(event.BaseTemplate());
  SetEndTimeDisplay(event.EventEndTime());
}

void EventHeaderElement::Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event) {
  const auto* totaliser = As<const liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event);
  const auto* board = As<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event);
  if (nameLabel) nameLabel->SetLocalisedText(InWords(event.nameTxt));
  if (descriptionLabel) {
    const std::string description = totaliser ? totaliser->eventDescriptionTxt : board ? board->eventFlavourTxt : "";
    descriptionLabel->Owner()->SetActive(!description.empty());
    descriptionLabel->SetLocalisedText(InWords(description));
  }
  const Ptr<imagestreaming::StreamableImage> banner =
      totaliser ? totaliser->uiBackgroundImage
      : board   ? board->bannerImage
                : nullptr;
  if (bannerImage && banner) bannerImage->Load(banner);
  if (eventIcon && totaliser && totaliser->tileIcon) eventIcon->Load(totaliser->tileIcon);
}

void EventHeaderElement::SetEndTimeDisplay(DateTime time) {
  if (timeLeft) timeLeft->InitialiseWithDebugOffset(time);
}

}  // namespace lumaro
