#pragma once
#include "game/devtools/musiclibrary/ExportFolder.h"
#include "game/services/musiclibrary/MusicKitController.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/SwayListFiller.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/songconfig.fwd.h"

namespace lumaro {

namespace logic {
class IVexorTime;
}
class UIButton;

// The panels of MusicKitDebugScreen. Their labels ignore mark-up, because the names come from the music service.

// Shows the two tokens of the music service, and has a button to sign in.
class MusicKitUIStatus final : public Component {
 public:
  void Refresh();
  void OnInjected() override;

 private:
  void OnSignInPressed();
  Task<> SignIn();
  std::string StatusOf(const std::optional<musickit::MusicKitTokenData>& token) const;

  Inject<logic::IVexorTime> vexorTime;
  Inject<musickit::MusicKitController> musicKitController;
  Ref<Label> statusText;
  Ref<UIButton> signInButton, refreshButton;
  bool signInInProgress = false;
  std::string lastSignInError;

 public:
  using Self = MusicKitUIStatus;
  using Authored = Fields<Component, &Self::statusText, &Self::signInButton, &Self::refreshButton>;
};

// A storefront, a playlist or a track.
struct MusicKitUIRowData {
  std::string text{}, info{};
  bool isMatched = false;  // true when the game has this song
  bool operator==(const MusicKitUIRowData&) const = default;
};

class MusicKitUIRow final : public BaseListItem<MusicKitUIRowData> {
 public:
  void Refresh() override;

 private:
  Ref<Label> text, info;
  Ref<SceneObject> matchedSongGameObject;

 public:
  using Authored = Fields<BaseListItem<MusicKitUIRowData>, &MusicKitUIRow::text, &MusicKitUIRow::info,
                          &MusicKitUIRow::matchedSongGameObject>;
};

class MusicKitUIRowsFiller final : public SwayListFiller<MusicKitUIRow, MusicKitUIRowData> {
 public:
  using Authored = Fields<SwayListFiller<MusicKitUIRow, MusicKitUIRowData>>;
};

// The base of a panel with a list from the music service. The list is loaded when the panel is shown for the first
// time, and again when the refresh button is pressed.
class MusicKitUIDataPanel : public Component {
 public:
  void Refresh();
  void OnInjected() override;

 protected:
  using Rows = std::vector<MusicKitUIRowData>;

  virtual Task<std::string> Fetch() = 0;  // returns an error message, or an empty text
  virtual Rows MakeRows() const = 0;

  Inject<musickit::MusicKitController> musicKitController;

 private:
  enum class VisualState { Init, Refreshing, ErrorRefreshing, HasData };
  void RefreshData();
  Task<> FetchAndShow();
  void SetState(VisualState state);

  Ref<Component>
      taskOwner;  // the screen: loading continues while another panel is shown, and stops when the screen closes
  Ref<FlowMultiToggle> toggleState;
  Ref<MusicKitUIRowsFiller> filler;
  Ref<UIButton> refreshButton;
  Ref<Label> errorText;
  VisualState visualState = VisualState::Init;

 public:
  using Self = MusicKitUIDataPanel;
  using Authored =
      Fields<Component, &Self::taskOwner, &Self::toggleState, &Self::filler, &Self::refreshButton, &Self::errorText>;
};

// Lists the countries in which the music service is available.
class MusicKitUIStorefronts final : public MusicKitUIDataPanel {
 public:
  void OnInjected() override;

 private:
  Task<std::string> Fetch() override;
  Rows MakeRows() const override;
  void ExportData();

  Ref<UIButton> exportButton;
  musickit::MusicKitRequestResult<musickit::Storefront> lastStorefrontsResult;

 public:
  using Authored = Fields<MusicKitUIDataPanel, &MusicKitUIStorefronts::exportButton>;
};

// Shows the player's storefront and playlists. Tracks that are songs of the game are marked.
class MusicKitUIUserDetails final : public MusicKitUIDataPanel {
 public:
  static constexpr const char* EXPORT_FOLDER_NAME = "MusicKitPlaylists";
  void OnInjected() override;

 private:
  Task<std::string> Fetch() override;
  Rows MakeRows() const override;
  void ExportSimpleData();

  Inject<songconfig::SongConfig> songConfig;
  Ref<UIButton> exportButton, exportSimpleButton;
  const ExportFolder folder{EXPORT_FOLDER_NAME};
  musickit::Storefront storefront;
  std::vector<musickit::Playlist> playlists;

 public:
  using Authored =
      Fields<MusicKitUIDataPanel, &MusicKitUIUserDetails::exportButton, &MusicKitUIUserDetails::exportSimpleButton>;
};

}  // namespace lumaro
