#pragma once
#include <filesystem>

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
  // folder. The web address replaces "served://" in them.
  explicit Content(const std::string& contentFolder, std::string webAddress = {});

  void SetWebAddress(std::string address);
  std::optional<Bytes> Download(const std::string& name) const;  // returns a file below cms/
  // The rules need the notes of a song that a player ends. They are read when the first player ends it.
  void AttachNotes(const config::BeatmapTemplate* song) const;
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
};

}  // namespace lumaro::server
