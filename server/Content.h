#pragma once
#include "BatchService.h"
#include "model/cms.fwd.h"

namespace lumaro::server {

// The databases that the rules run on, and the service that hands them to the game, so that both have the same.
// They are those that the game is shipped with, under a version of ours: a new device fetches each, as a patch where it
// can.
class Content final : public BatchService {
 public:
  explicit Content(const std::string& contentFolder);  // registers them in the default root

  std::optional<Bytes> Download(const std::string& name) const;  // of a file below WebAddress
  std::string WebAddress;
  bool BreaksPatches = false;

 private:
  struct Published {
    std::string version, checksum, shippedChecksum;
    Bytes bytes, shipped;
  };
  template <class Database> Ptr<Database> Load(Bytes* shipped = nullptr) const;
  template <class Database> void Publish(void (*change)(Database&) = nullptr);
  std::string PublishTextsFor(const Player& player);  // with the player's A/B variants; returns their published name

  Ptr<cms::GetCMSMetaInfoResp> MetaInfo(const cms::GetCMSMetaInfoReq& request, Batch& batch);
  Ptr<cms::GetABTestsResp> Tests(const cms::GetABTestsReq& request, Batch& batch);
  void Allocate(const cms::AllocateABTestAudit& request, Batch& batch);

  const std::string folder;
  std::map<std::string, Published> published;
};

}  // namespace lumaro::server
