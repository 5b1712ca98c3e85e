#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class CaseElement;
class CaseSongInfoList;
class PlaySongScreenController;
class UIButton;

// Shows a case and the songs that it can still give. The player can listen to them.
class CaseSongInfoDialog final : public UIDialog {
 public:
  void Setup(const Ptr<config::CaseTemplate>& which);
  void Close(Callback<> onComplete = {}) override;  // also starts the home screen's music again
  std::string AnalayticsTrackingName() const override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<PlaySongScreenController> playSongScreenController;
  Ref<UIButton> closeButton;
  Ref<CaseElement> caseElement;
  Ref<CaseSongInfoList> caseSongList;
  Ptr<config::CaseTemplate> caseTemplate;

 public:
  using Self = CaseSongInfoDialog;
  using Authored = Fields<UIDialog, &Self::closeButton, &Self::caseElement, &Self::caseSongList>;
};

}  // namespace lumaro
