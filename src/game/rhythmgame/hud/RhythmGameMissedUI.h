#pragma once
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class SwayText;

// Explains why a song has failed. The text depends on the missed notes.
class RhythmGameMissedUI final : public UIScreen, public IRhythmGameMissedUI {
 public:
  BackKey OnBackKey() override { return BackKey::Stays; }
  std::string AnalayticsTrackingName() const override { return "RhythmGameMissed"; }
  void Setup() override { HideTexts(); }
  void Reset() override;
  void ShowInteractionsMissed(const std::vector<Ref<Interaction>>& missedInteractions) override;
  void ShowInteractionsLeftScreen(const std::vector<Ref<Interaction>>& missedInteractions) override;
  // For explanations of other code, such as a tutorial. The ids are those of translations.
  void ShowLeftScreenText(std::string_view textLoc) {
    Show(interactionLeftScreenRoot, interactionLeftScreenText, textLoc);
  }
  void ShowInteractionMissedText(std::string_view textLoc) {
    Show(interactionFailedRoot, interactionFailedText, textLoc);
  }

 private:
  void HideTexts();
  void Show(const Ref<SceneObject>& root, const Ref<SwayText>& text, std::string_view textLoc);

  Ref<SceneObject> interactionLeftScreenRoot, interactionFailedRoot;
  Ref<SwayText> interactionLeftScreenText, interactionFailedText;

 public:
  using Authored =
      Fields<UIScreen, &RhythmGameMissedUI::interactionLeftScreenRoot, &RhythmGameMissedUI::interactionFailedRoot,
             &RhythmGameMissedUI::interactionLeftScreenText, &RhythmGameMissedUI::interactionFailedText>;
};

}  // namespace lumaro
