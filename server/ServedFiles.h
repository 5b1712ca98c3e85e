#pragma once
#include <atomic>
#include <filesystem>

namespace httplib {
struct Response;
}

namespace lumaro::server {

// The asset bundles and pictures that the game downloads. It answers on the web front's threads, so that a slow
// download holds up no call. Only the files that were there at its start can be asked for.
class ServedFiles {
 public:
  enum class Delivery {
    Whole,
    Refuse,
    CutOff,   // the connection closes after half of the file
    Damaged,  // one byte is wrong
    Stall     // half of the file comes, and the rest when the delivery is changed
  };
  std::atomic<Delivery> BundleDelivery = Delivery::Whole;

  explicit ServedFiles(const std::filesystem::path& folder);
  void Answer(const std::string& name, httplib::Response& response) const;  // "bundles/1/Android/…", "images/…"

 private:
  std::map<std::string, std::filesystem::path> files;
};

}  // namespace lumaro::server
