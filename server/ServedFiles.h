#pragma once
#include <atomic>
#include <filesystem>
#include <map>

namespace httplib {
struct Response;
}

namespace lumaro::server {

// Sends the asset bundles and pictures that the game downloads. It runs on the threads of WebFront, so a slow download
// delays no other call. It serves only files that existed when the server started.
class ServedFiles {
 public:
  enum class Delivery {
    Whole,
    Refuse,
    CutOff,   // closes the connection after half of the file
    Damaged,  // changes one byte
    Stall     // sends half of the file, and the rest when the delivery is changed
  };
  std::atomic<Delivery> bundleDelivery = Delivery::Whole;

  explicit ServedFiles(const std::filesystem::path& folder);
  // Takes names such as "bundles/1/Android/…" and "images/…".
  void Answer(const std::string& name, httplib::Response& response) const;

 private:
  std::map<std::string, std::filesystem::path> files;
};

}  // namespace lumaro::server
