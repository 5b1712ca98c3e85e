#include "game/devtools/musiclibrary/MusicKitUIPanels.h"

#include <unordered_set>

#include "game/services/errors/BugReport.h"
#include "game/services/musiclibrary/IMusicKitAPI.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorTime.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro {

using namespace musickit;

static std::string_view TrueOrFalse(bool value) { return value ? "True" : "False"; }

// ---- MusicKitUIStatus

void MusicKitUIStatus::OnInjected() {
  signInButton->AddListener({this, &Self::OnSignInPressed});
  refreshButton->AddListener({this, &Self::Refresh});
}

void MusicKitUIStatus::Refresh() {
  if (signInInProgress) return statusText->SetText("SIGNING IN...\n");
  const IMusicKitAPI& api = musicKitController->MusicKitApi();
  std::string text =
      Concat("DEVELOPER TOKEN:", StatusOf(api.DeveloperToken()), "\nUSER TOKEN:", StatusOf(api.UserToken()));
  if (!lastSignInError.empty()) text += Concat("\nLAST ERROR:", lastSignInError);
  statusText->SetText(text);
}

std::string MusicKitUIStatus::StatusOf(const std::optional<MusicKitTokenData>& token) const {
  if (!token) return "NOT SET";
  const bool isExpired = token->Expiry < vexorTime->ExecutionTimestamp();
  return Concat("[Token:", token->Token.empty() ? "Empty" : "OK", "] [Exp:", TrueOrFalse(isExpired), "]");
}

void MusicKitUIStatus::OnSignInPressed() {
  if (!signInInProgress) StartCoroutine(SignIn());
}

Task<> MusicKitUIStatus::SignIn() {
  signInInProgress = true;
  lastSignInError.clear();
  Refresh();
  const MusicKitResult result = co_await musicKitController->SignIn();
  signInInProgress = false;
  lastSignInError = result.Error;
  Refresh();
}

// ---- MusicKitUIRow and MusicKitUIDataPanel

void MusicKitUIRow::Refresh() {
  text->SetText(Config().text);
  info->SetText(Config().info);
  info->Owner()->SetActive(!Config().info.empty());
  matchedSongGameObject->SetActive(Config().isMatched);
}

void MusicKitUIDataPanel::OnInjected() { refreshButton->AddListener({this, &Self::RefreshData}); }

void MusicKitUIDataPanel::Refresh() {
  SetState(visualState);
  if (visualState == VisualState::Init) RefreshData();
}

void MusicKitUIDataPanel::RefreshData() {
  if (visualState != VisualState::Refreshing) taskOwner->StartCoroutine(FetchAndShow());
}

Task<> MusicKitUIDataPanel::FetchAndShow() {
  SetState(VisualState::Refreshing);
  const std::string error = co_await Fetch();
  if (error.empty()) filler->Setup(MakeRows());
  else errorText->SetText(error);
  SetState(error.empty() ? VisualState::HasData : VisualState::ErrorRefreshing);
}

void MusicKitUIDataPanel::SetState(VisualState state) {
  visualState = state;
  for (VisualState each : {VisualState::Refreshing, VisualState::ErrorRefreshing, VisualState::HasData})
    toggleState->SetStateActive(EnumName(each), each == state);
}

// ---- MusicKitUIStorefronts

void MusicKitUIStorefronts::OnInjected() {
  MusicKitUIDataPanel::OnInjected();
  exportButton->AddListener({this, &MusicKitUIStorefronts::ExportData});
}

Task<std::string> MusicKitUIStorefronts::Fetch() {
  auto result = co_await musicKitController->MusicKitApi().GetStorefronts();
  lastStorefrontsResult = {};
  if (!result.Success()) co_return result.Error;
  if (!result.HasResults()) co_return "No error in request but no storefronts returned";
  lastStorefrontsResult = std::move(result);
  co_return "";
}

MusicKitUIDataPanel::Rows MusicKitUIStorefronts::MakeRows() const {
  Rows rows;
  for (const Storefront& each : lastStorefrontsResult.Response->data) {
    const bool hasName = each.attributes && !each.attributes->name.empty();
    rows.push_back({hasName ? Concat(each.id, " - ", each.attributes->name) : each.id});
  }
  return rows;
}

void MusicKitUIStorefronts::ExportData() {
  if (!lastStorefrontsResult.HasResults()) return Logger::Log("NO Storefronts Data");
  std::string all, csv;
  for (const Storefront& each : lastStorefrontsResult.Response->data) {
    std::string quoted;
    for (const char letter : each.Name()) quoted += letter == '"' ? std::string(2, letter) : std::string(1, letter);
    all += each.ToString() + "\n";
    csv += Concat(each.id, ",\"", quoted, "\"\n");
  }
  auto report = New<Report>();
  report->body = "MusicKit Storefronts (See Attached)";
  report->fileData = {
      {"Storefronts", all},
      {"StorefrontsCSV", csv},
      {"StorefrontsResultJson", lastStorefrontsResult.Response->jsonResult}};
  StartCoroutine(BugReport::Prepare(report, /*shareWhenReady=*/true));
}

// ---- MusicKitUIUserDetails

void MusicKitUIUserDetails::OnInjected() {
  MusicKitUIDataPanel::OnInjected();
  exportButton->AddListener({this, [this] { folder.Share(); }});
  exportSimpleButton->AddListener({this, &MusicKitUIUserDetails::ExportSimpleData});
}

Task<std::string> MusicKitUIUserDetails::Fetch() {
  IMusicKitAPI& api = musicKitController->MusicKitApi();
  folder.Clear();
  const auto storefronts = co_await api.GetStorefront();
  if (!storefronts.Success()) co_return storefronts.Error;
  if (!storefronts.HasSingleResult()) co_return "No error in request but not a single storeFront returned";
  storefront = *storefronts.SingleResult();
  playlists.clear();

  auto library = co_await api.GetPlaylists();
  if (!library.Success()) co_return library.Error;
  folder.Write("GetPlaylists.txt", library.Response->jsonResult);
  playlists = std::move(library.Response->data);
  for (std::size_t i = 0; i < playlists.size(); ++i) {
    auto whole = co_await api.GetPlaylist(playlists[i].id);
    if (!whole.HasSingleResult()) continue;
    playlists[i] = std::move(*whole.SingleResult());
    if (!playlists[i].id.empty())
      folder.Write(Concat("Playlist-", playlists[i].id, ".txt"), whole.Response->jsonResult);
  }
  co_return "";
}

MusicKitUIDataPanel::Rows MusicKitUIUserDetails::MakeRows() const {
  std::unordered_set<std::string> isrcsOfGame;
  for (const config::SongTemplate& song : songConfig->Songs)
    if (!song.ISRC.empty()) isrcsOfGame.insert(song.ISRC);
  Rows rows = {{"STOREFRONT: " + storefront.id}, {"PLAYLISTS"}};
  for (const Playlist& playlist : playlists) {
    const std::string_view canEdit = playlist.attributes ? TrueOrFalse(playlist.attributes->canEdit) : "???";
    rows.push_back({playlist.attributes ? playlist.Name() : "???", Concat("Can edit: ", canEdit)});
    for (const Track& track : playlist.Tracks())
      rows.push_back({Concat(track.Name(), " - ", track.ArtistName()), "ISRC:" + track.ISRC(),
                      isrcsOfGame.contains(track.ISRC())});
  }
  return rows;
}

void MusicKitUIUserDetails::ExportSimpleData() {
  std::string text;
  for (const Playlist& playlist : playlists) {
    text += Concat("PLAYLIST: ", playlist.Name(), "\n");
    int index = 0;
    for (const Track& track : playlist.Tracks())
      text += Concat(index++, ": ", track.Name(), " | ", track.ArtistName(), " ISRC:", track.ISRC(), "\n");
  }
  constexpr const char* kFile = "allplaylists.txt";
  folder.Write(kFile, text);
  if (!text.empty()) ExportFolder::Share({folder.PathOf(kFile)});
}

}  // namespace lumaro
