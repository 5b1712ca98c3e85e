#pragma once
#include "Content.h"

namespace lumaro::server {

// The contents of the running sessions. A session goes on with the content that it began with, even if the server is
// started again with another one: the game takes new content only at a session's start, and the rules must compute the
// same on both sides. The data folder has a copy of each content that a session may still need.
class SessionContents {
 public:
  // Copies the newest content, and deletes the copies that are no longer needed.
  SessionContents(const std::filesystem::path& contentFolder, const std::filesystem::path& dataFolder,
                  Sessions& sessions);

  // Call this before the first request: "http://127.0.0.1:8001/". The databases contain this address.
  void SetWebAddress(const std::string& address);

  const std::string& NewestName() const { return newest; }
  Content& Newest() { return *byName.at(newest).content; }
  // The content that the rules use now.
  const Content& Current() const { return *byName.at(current).content; }
  // Calls `serve` while the rules use the content of this name. If its copy is missing, they use the newest one.
  Bytes During(const std::string& name, const std::function<Bytes()>& serve);

 private:
  struct Loaded {
    std::unique_ptr<Content> content;
    std::vector<Ptr<DrovikDatabase>> databases;  // filled while the rules use another content
  };
  std::string Copy(const std::filesystem::path& contentFolder) const;
  void Use(const std::string& name);

  const std::filesystem::path folder;
  const std::string newest;
  std::string current, webAddress;
  std::map<std::string, Loaded> byName;
};

}  // namespace lumaro::server
