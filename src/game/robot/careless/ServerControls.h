#pragma once

namespace lumaro {

// The controls of a local server (./serve --help), as the careless player uses them. Each call blocks until the server
// has answered; no game time passes meanwhile.
class ServerControls {
 public:
  explicit ServerControls(std::string webAddress) : address(std::move(webAddress)) {}  // "127.0.0.1:8001"

  void CutNextCall(bool afterItWasDone) const;
  // Throws unless the server has the same profile as the running session. It then leaves both as JSON in the folder.
  void CompareProfiles(const std::string& folder) const;

 private:
  std::optional<std::string> Use(const std::string& control) const;  // the server's complaint; none: it is done

  const std::string address;
};

}  // namespace lumaro
