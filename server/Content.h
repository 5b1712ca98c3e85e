#pragma once
#include <filesystem>

#include "BatchService.h"
#include "model/cms.fwd.h"

namespace lumaro::server {

// The databases that the rules run on, and the service that hands them to the game, so that both have the same.
// They are the shipped ones with what content/served/ adds, under a version of ours: a new device fetches each, as a
// patch where it can.
class Content final : public BatchService {
 public:
  // Registers them in the default root. The server's own lie in the folder "served" beside the content folder.
  explicit Content(const std::string& contentFolder);

  // Before the first call: "http://127.0.0.1:8001/". It takes the place of "served://" in the databases.
  void SetWebAddress(std::string address);
  std::optional<Bytes> Download(const std::string& name) const;  // of a file below cms/
  const std::filesystem::path& ServedFolder() const { return servedFolder; }
  bool BreaksPatches = false;

 private:
  struct Published {
    std::string version, checksum, shippedChecksum;
    Bytes bytes, shipped;
  };
  void LoadDatabases();
  template <class Database> Ptr<Database> Load() const;
  template <class Database> void Publish(void (*change)(Database&) = nullptr);
  std::string PublishTextsFor(const Player& player);  // with the player's A/B variants; returns their published name

  Ptr<cms::GetCMSMetaInfoResp> MetaInfo(const cms::GetCMSMetaInfoReq& request, Batch& batch);
  Ptr<cms::GetABTestsResp> Tests(const cms::GetABTestsReq& request, Batch& batch);
  void Allocate(const cms::AllocateABTestAudit& request, Batch& batch);

  const std::filesystem::path shippedFolder, servedFolder;
  std::string webAddress;
  std::map<std::string, Published> published;
};

}  // namespace lumaro::server
