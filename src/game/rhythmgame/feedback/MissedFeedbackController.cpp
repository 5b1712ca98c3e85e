#include "game/rhythmgame/feedback/MissedFeedbackController.h"

#include "game/rhythmgame/notes/Interaction.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

namespace {

using Missed = MissedFeedbackType;

MissedFeedbackData For(const Interaction* note, bool ftue) {
  if (!note) return {{}, ftue ? Missed::GenericFTUE : Missed::Generic};
  FlickDirection flick = logic::GetFlickDirection(*note->Info().Data);
  switch (note->Info().InteractionType) {
    case GameInteractionType::Tap: return {{}, ftue ? Missed::TapInteractionMissedFTUE : Missed::TapInteractionMissed};
    case GameInteractionType::Hold:
      return {{}, ftue ? Missed::HoldInteractionMissedFTUE : Missed::HoldInteractionMissed};
    case GameInteractionType::Flick:
      return {flick, ftue ? Missed::FlickInteractionMissedFTUE : Missed::FlickInteractionMissed};
    case GameInteractionType::HoldFlick:
      return {flick, ftue ? Missed::HoldFlickInteractionMissedFTUE : Missed::HoldFlickInteractionMissed};
    case GameInteractionType::SwitchHold:
      return {{}, ftue ? Missed::SwitchHoldInteractionMissedFTUE : Missed::SwitchHoldInteractionMissed};
    case GameInteractionType::SwitchHoldFlick:
      return {flick, ftue ? Missed::SwitchHoldFlickInteractionMissedFTUE : Missed::SwitchHoldFlickInteractionMissed};
  }
  return For(nullptr, ftue);
}

MissedFeedbackData For(const MissedFeedbackController::Interactions& notes, bool ftue) {
  if (MissedFeedbackController::DoesListContainMixedInteractions(notes))
    return {{}, ftue ? Missed::MixedInteractionsMissedFTUE : Missed::MixedInteractionsMissed};
  return For(notes.empty() ? nullptr : notes[0].get(), ftue);
}

}  // namespace

MissedFeedbackData MissedFeedbackController::CreateWrongLaneFeedback() { return {{}, Missed::WrongLane}; }
MissedFeedbackData MissedFeedbackController::CreateCompletelyMissedInteractionFeedback() {
  return {{}, Missed::CorrectLaneButEmptyArea};
}
MissedFeedbackData MissedFeedbackController::CreateMissedFeedbackData(const Interaction* interaction) {
  return For(interaction, /*ftue=*/false);
}
MissedFeedbackData MissedFeedbackController::CreateMissedFeedbackData(const Interactions& interactions) {
  return For(interactions, /*ftue=*/false);
}
MissedFeedbackData MissedFeedbackController::CreateMissedFeedbackFTUEData(const Interaction* interaction) {
  return For(interaction, /*ftue=*/true);
}
MissedFeedbackData MissedFeedbackController::CreateMissedFeedbackFTUEData(const Interactions& interactions) {
  return For(interactions, /*ftue=*/true);
}

bool MissedFeedbackController::DoesListContainMixedInteractions(const Interactions& interactions) {
  return std::ranges::any_of(interactions, [&](const Ref<Interaction>& note) {
    return note->Info().InteractionType != interactions[0]->Info().InteractionType;
  });
}

std::string_view MissedFeedbackController::GetTextLoc(const MissedFeedbackData& missedFeedbackData) {
  switch (missedFeedbackData.MissedFeedbackType) {
    case Missed::TapInteractionMissed: return "gameplay-fail-tap-message";
    case Missed::FlickInteractionMissed: return "gameplay-fail-flick-message";
    case Missed::HoldInteractionMissed:
    case Missed::SwitchHoldInteractionMissed:
    case Missed::SwitchHoldFlickInteractionMissed: return "gameplay-fail-hold-message";
    case Missed::HoldFlickInteractionMissed: return "gameplay-fail-hold-flick-message";
    case Missed::MixedInteractionsMissed: return "gameplay-fail-mixed-message";
    case Missed::TapInteractionMissedFTUE: return "gameplay-fail-ftue-tap-message";
    case Missed::FlickInteractionMissedFTUE:
    case Missed::MixedInteractionsMissedFTUE: return "gameplay-fail-ftue-flick-message";
    case Missed::HoldInteractionMissedFTUE:
    case Missed::SwitchHoldInteractionMissedFTUE: return "gameplay-fail-ftue-hold-message";
    case Missed::HoldFlickInteractionMissedFTUE:
    case Missed::SwitchHoldFlickInteractionMissedFTUE: return "gameplay-fail-ftue-hold-flick-message";
    case Missed::WrongLane: return "gameplay-feedback-wrong-lane-message";
    case Missed::CorrectLaneButEmptyArea: return "gameplay-feedback-tap-tile-message";
    case Missed::GenericFTUE: return "gameplay-ftue-overlay-instructionsperfectzone";
    case Missed::Generic: break;
  }
  return "gameplay-fail-generic-message";
}

}  // namespace lumaro
