#pragma once
#include <filesystem>
#include <set>

#include "BatchService.h"
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/cms.fwd.h"

namespace lumaro::server {

// Loads the databases for the rules, and sends them to the game, so that both use the same data.
// The content is the shipped content plus the changes of content/served/, with its own version number. A new device
// downloads each database, as a patch if possible.
class Content final : public BatchService {
 public:
  // Registers the databases in the default root. The server's own ones are in the folder "served" beside the content
  // folder.
  explicit Content(const std::string& contentFolder);

  // Call this before the first request: "http://127.0.0.1:8001/". It replaces "served://" in the databases.
  void SetWebAddress(std::string address);
  std::optional<Bytes> Download(const std::string& name) const;  // returns a file below cms/
  const std::filesystem::path& ServedFolder() const { return servedFolder; }
  // The rules need the notes of a song that a player ends. They are read when the first player ends it.
  void AttachNotes(const config::BeatmapTemplate* song) const;

  // A session goes on with the content that it began with, even if the server is started again with another one: the
  // game takes new content only at a session's start, and the rules must compute the same on both sides. Copies this
  // content into a folder of its name below `copies`, and deletes those that no session needs.
  void Keep(const std::filesystem::path& copies, const std::set<std::string>& needed);
  const std::string& Id() const { return id; }
  // Calls `serve` while the rules use the content of this name. Without a copy, they use the newest one.
  Bytes During(const std::string& session, const std::function<Bytes()>& serve);

  enum class Delivery {
    Whole,
    BrokenPatches,  // the game must then download the whole database
    Damaged,        // neither patches nor whole databases are right
    Refuse
  };
  Delivery databaseDelivery = Delivery::Whole;

 private:
  struct Published {
    std::string version, checksum, shippedChecksum;
    Bytes bytes, shipped;
  };
  void LoadDatabases();
  template <class Database> Ptr<Database> Load() const;
  template <class Database> void Publish(void (*change)(Database&) = nullptr);
  // Publishes the texts with the changes of the player's A/B variants; returns their name.
  std::string PublishTextsFor(const Player& player);

  Ptr<cms::GetCMSMetaInfoResp> MetaInfo(const cms::GetCMSMetaInfoReq& request, Batch& batch);
  Ptr<cms::GetABTestsResp> Tests(const cms::GetABTestsReq& request, Batch& batch);
  void Allocate(const cms::AllocateABTestAudit& request, Batch& batch);

  const std::filesystem::path shippedFolder, servedFolder;
  std::string webAddress;
  std::map<std::string, Published> published;

  struct Earlier {
    std::unique_ptr<Content> content;
    std::vector<Ptr<DrovikDatabase>> databases;
  };
  std::string id;
  std::filesystem::path copiesFolder;
  std::map<std::string, Earlier> earlier;  // by their names
  const Content* inUse = this;
};

}  // namespace lumaro::server
