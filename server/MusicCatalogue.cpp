#include "MusicCatalogue.h"

#include <httplib.h>

#include <nlohmann/json.hpp>

#include "Secrets.h"
#include "core/text/Utf16.h"
#include "data/Model.h"
#include "model/config/songs.h"
#include "model/musickitconfig.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"

namespace lumaro::server {

namespace {

using Json = nlohmann::json;
using Song = MusicCatalogue::Song;
using Playlist = MusicCatalogue::Playlist;

constexpr const char* kHomeCountry = "gb";
constexpr std::string_view kPlaylists = "/v1/me/library/playlists", kCatalogue = "/v1/catalog/", kSongs = "/songs";
constexpr std::size_t kTracksPerPage = 5;  // a small number, so that playlists have several pages
constexpr std::size_t kMostPlaylists = 100, kMostTracks = 10'000;
constexpr int kStrangers = 12;

std::string English(const std::string& textId) {
  const auto* row = DefaultRoot().GetDb<sharedlang::LangConfig>()->GetTranslationById(textId);
  if (!row) return textId;
  for (const auto& translation : row->translations)
    if (translation.key == "en") return translation.value;
  return textId;
}

// Returns the song's id from the content, or an id of our own.
std::string CatalogueId(const config::SongTemplate& song, const std::string& country) {
  if (const auto* data = song.MusicKitData())
    for (const auto& row : data->storefrontData)
      for (const auto* storefront : row.storefronts())
        if (storefront && storefront->idLabel == country) return row.musicKitSongId;
  return Concat(700'000'000u + static_cast<std::uint32_t>(StringHash32(song.ISRC + country)) % 1'000'000u);
}

std::string Failure(int status, const char* title) {
  return Json{{"errors", {{{"status", Concat(status)}, {"title", title}}}}}.dump();
}

Json JsonOfCountry(const std::string& id) {
  return {{"id", id},
          {"type", "storefronts"},
          {"href", "/v1/storefronts/" + id},
          {"attributes",
           {{"name", "Country " + id}, {"defaultLanguageTag", "en-GB"}, {"supportedLanguageTags", {"en-GB"}}}}};
}

Json JsonOf(const Song& song, const std::string& country) {
  const std::string& id = song.ids.at(country);
  return {
      {"id", id},
      {"type", "songs"},
      {"href", Concat(kCatalogue, country, kSongs, "/", id)},
      {"attributes",
       {{"name", song.title},
        {"artistName", song.artist},
        {"isrc", song.isrc},
        {"url", "https://example.com/music/" + id}}}};
}

Json JsonOfTrack(const Song& song) {
  const Json inCatalogue = JsonOf(song, kHomeCountry);
  const std::string id = "i." + song.isrc;
  return {
      {"id", id},
      {"type", "library-songs"},
      {"attributes",
       {{"name", song.title},
        {"artistName", song.artist},
        {"playParams", {{"id", id}, {"isLibrary", true}, {"catalogId", inCatalogue["id"]}}}}},
      {"relationships", {{"catalog", {{"data", {inCatalogue}}}}}}};
}

Json JsonOfPage(const Playlist& playlist, std::size_t offset) {
  Json page{{"data", Json::array()}, {"meta", {{"total", playlist.tracks.size()}}}};
  const std::size_t end = std::min(offset + kTracksPerPage, playlist.tracks.size());
  for (std::size_t i = offset; i < end; ++i) page["data"].push_back(JsonOfTrack(*playlist.tracks[i]));
  if (end < playlist.tracks.size()) page["next"] = Concat(kPlaylists, "/", playlist.id, "/tracks?offset=", end);
  return page;
}

Json JsonOf(const Playlist& playlist) {
  return {{"id", playlist.id},
          {"type", "library-playlists"},
          {"href", Concat(kPlaylists, "/", playlist.id)},
          {"attributes", {{"name", playlist.name}, {"canEdit", true}, {"dateAdded", "2026-01-02T03:04:05Z"}}}};
}

Json JsonWithTracks(const Playlist& playlist) {
  Json whole = JsonOf(playlist);
  whole["relationships"]["tracks"] = JsonOfPage(playlist, 0);
  return whole;
}

std::string DataOf(const Json& list) { return Json{{"data", list}}.dump(); }
std::string DataOfOne(const Json& only) { return DataOf(Json::array({only})); }

}  // namespace

MusicCatalogue::Token MusicCatalogue::IssueDeveloperToken() {
  std::erase_if(expiryByToken, [this](const auto& each) { return each.second < clock->Now(); });
  const Token token{RandomText(16), clock->Now() + TimeSpan::FromHours(1)};
  expiryByToken[token.text] = token.expiry;
  return token;
}

bool MusicCatalogue::HasTokens(const httplib::Request& request) const {
  constexpr std::string_view kBearer = "Bearer ";
  const std::string authorization = request.get_header_value("Authorization");
  if (!authorization.starts_with(kBearer) || request.get_header_value("Music-User-Token").empty()) return false;
  const auto token = expiryByToken.find(authorization.substr(kBearer.size()));
  return token != expiryByToken.end() && clock->Now() < token->second;
}

void MusicCatalogue::LoadSongs() {
  std::vector<std::string> countries;
  for (const auto& storefront : DefaultRoot().GetDb<musickitconfig::MusicKitConfig>()->Storefronts)
    countries.push_back(storefront.idLabel);
  for (const config::SongTemplate& song : DefaultRoot().GetDb<songconfig::SongConfig>()->Songs) {
    if (song.ISRC.empty()) continue;
    Song& known = songs[song.ISRC];
    known = {English(song.SongTitleLoc_id), English(song.SongArtistLoc_id), song.ISRC, {}};
    for (const std::string& country : countries) known.ids[country] = CatalogueId(song, country);
  }
  for (int number = 1; number <= kStrangers; ++number) {
    const std::string isrc = Concat("XXSTR", 2600000 + number);
    Song& stranger = songs[isrc];
    stranger = {Concat("Somewhere Else ", number), "Other People", isrc, {}};
    for (const std::string& country : countries) stranger.ids[country] = Concat(800'000'000 + number);
  }
}

MusicCatalogue::Library& MusicCatalogue::LibraryOf(const std::string& userToken) {
  const auto [library, isNew] = libraries.try_emplace(userToken);
  if (!isNew) return library->second;
  Playlist evenings{"p.evenings", "Evenings", {}}, running{"p.running", "Running", {}};
  for (const auto& [isrc, song] : songs) (song.artist == "Other People" ? running : evenings).tracks.push_back(&song);
  library->second = {evenings, running};
  return library->second;
}

// ---- Answers

void MusicCatalogue::Answer(const httplib::Request& request, const std::string& path, httplib::Response& response) {
  if (songs.empty()) LoadSongs();
  Reply reply = Serve(request, path);
  if (mood == Mood::LosesAnswers && request.method == "POST") reply = {500, Failure(500, "Lost")};
  response.status = reply.status;
  response.set_content(reply.json, "application/json");
}

MusicCatalogue::Reply MusicCatalogue::Serve(const httplib::Request& request, const std::string& path) {
  if (mood == Mood::Broken) return {500, Failure(500, "Broken")};
  if (mood == Mood::Rubbish) return {200, R"(<html>{"data": [)"};
  if (mood == Mood::Unauthorised || !HasTokens(request)) return {401, Failure(401, "Unauthorized")};

  const auto& countries = songs.begin()->second.ids;
  if (path == "/v1/me/storefront") return {200, DataOfOne(JsonOfCountry(kHomeCountry))};
  if (path == "/v1/storefronts") {
    Json all = Json::array();
    for (const auto& [country, id] : countries) all.push_back(JsonOfCountry(country));
    return {200, DataOf(all)};
  }
  if (path.starts_with(kCatalogue) && path.ends_with(kSongs)) {
    const std::string country = path.substr(kCatalogue.size(), path.size() - kCatalogue.size() - kSongs.size());
    const auto song = songs.find(request.get_param_value("filter[isrc]"));
    Json found = Json::array();
    if (song != songs.end() && countries.contains(country)) found.push_back(JsonOf(song->second, country));
    return {200, DataOf(found)};
  }

  Library& library = LibraryOf(request.get_header_value("Music-User-Token"));
  if (path == kPlaylists) return ServePlaylists(request, library);
  for (Playlist& playlist : library) {
    if (path == Concat(kPlaylists, "/", playlist.id)) return {200, DataOfOne(JsonWithTracks(playlist))};
    if (path == Concat(kPlaylists, "/", playlist.id, "/tracks")) return ServeTracks(request, playlist);
  }
  return {404, Failure(404, "Not found")};
}

MusicCatalogue::Reply MusicCatalogue::ServePlaylists(const httplib::Request& request, Library& library) {
  if (request.method == "POST") {
    if (library.size() == kMostPlaylists) return {403, Failure(403, "Too many playlists")};
    const std::string name = Json::parse(request.body).at("attributes").at("name");
    library.push_back({Concat("p.game", ++playlistsMade), name, {}});
    return {201, DataOfOne(JsonOf(library.back()))};
  }
  Json all = Json::array();
  for (const Playlist& playlist : library) all.push_back(JsonOf(playlist));
  return {200, DataOf(all)};
}

MusicCatalogue::Reply MusicCatalogue::ServeTracks(const httplib::Request& request, Playlist& playlist) const {
  if (request.method != "POST")
    return {200, JsonOfPage(playlist, std::stoul("0" + request.get_param_value("offset"))).dump()};
  const Json wishes = Json::parse(request.body).at("data");
  for (const Json& wish : wishes) {
    const auto hasWishedId = [id = wish.at("id").get<std::string>()](const auto& each) {
      return std::ranges::any_of(each.second.ids, [&id](const auto& there) { return there.second == id; });
    };
    const auto song = std::ranges::find_if(songs, hasWishedId);
    if (song == songs.end() || playlist.tracks.size() == kMostTracks) return {400, Failure(400, "No such song")};
    playlist.tracks.push_back(&song->second);
  }
  return {204, ""};
}

}  // namespace lumaro::server
