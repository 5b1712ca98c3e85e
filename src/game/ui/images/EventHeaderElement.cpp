#include "game/ui/images/EventHeaderElement.h"

#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "model/imagestreaming.h"

namespace lumaro {

// Events from the server contain texts in the player's language. Events that ship with the game contain the ids of
// texts.
static std::string InWords(const std::string& text, const Translation* translation = nullptr) {
  return translation ? Lang::Tran(translation) : Lang::Tran(text, text);
}

void EventHeaderElement::Setup(const logic::LiveOpsEvent& event) {
  Setup(event.BaseTemplate());
  SetEndTimeDisplay(event.EventEndTime());
}

static void Say(const Ref<SwayText>& label, const std::string& text) {
  if (!label) return;
  label->Owner()->SetActive(!text.empty());
  label->SetLocalisedText(text);
}

void EventHeaderElement::Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event) {
  const auto* totaliser = As<const liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event);
  const auto* board = As<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event);
  if (nameLabel) nameLabel->SetLocalisedText(InWords(event.nameTxt));
  Say(descriptionLabel,
      totaliser ? InWords(totaliser->eventDescriptionTxt)
      : board   ? InWords(board->eventFlavourTxt, board->eventFlavour())
                : "");
  Say(datesLabel, board ? InWords(board->datesDetailsTxt, board->datesDetails()) : "");
  ShowBanner(event);
  if (totaliser) ShowTileColour(*totaliser);
}

void EventHeaderElement::ShowBanner(const liveopseventconfig::BaseLiveOpsEventTemplate& event) {
  const auto* totaliser = As<const liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event);
  const auto* board = As<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event);
  const Ptr<imagestreaming::StreamableImage> banner =
      totaliser ? totaliser->uiBackgroundImage
      : board   ? board->bannerImage
                : nullptr;
  if (bannerImage && banner) bannerImage->Load(banner);
  if (eventIcon && totaliser && totaliser->tileIcon) eventIcon->Load(totaliser->tileIcon);
  if (bannerGradient && board && board->bannerGradient) bannerGradient->SetGradient(ToGradient(*board->bannerGradient));
}

void EventHeaderElement::ShowTileColour(const liveopseventconfig::LiveOpsTotaliserEventTemplate& event) {
  const Color colour = GetColorFromInt(event.tileRimColour);
  for (const Ref<Graphic>& graphic : tileColorTint) graphic->SetTint(colour);
  for (const Ref<GradientCore>& core : tileColourTintGradients)
    core->SetGradient(TintGradient(core->CurrentGradient(), colour));
}

void EventHeaderElement::SetEndTimeDisplay(DateTime time) {
  if (timeLeft) timeLeft->InitialiseWithDebugOffset(time);
}

}  // namespace lumaro
