#pragma once

namespace lumaro {

// Sends control requests to a local server (./serve --help). Each call blocks until the server has answered. No game
// time passes meanwhile.
class ServerControls {
 public:
  explicit ServerControls(std::string webAddress) : address(std::move(webAddress)) {}  // "127.0.0.1:8001"

  // `how` is CloseBefore or CloseAfter the call was done, NoAnswer, or ByteByByte, which is slow.
  void CutNextCall(std::string_view how) const;
  void CutAllCalls(std::string_view how) const;  // until `how` is "Over"
  // Throws when the server's profile differs from the profile of the running session. Both are then written to the
  // folder as JSON.
  void CompareProfiles(const std::string& folder) const;

 private:
  // Returns the server's error text, or nullopt when it succeeded.
  std::optional<std::string> Use(const std::string& control) const;

  const std::string address;
};

}  // namespace lumaro
