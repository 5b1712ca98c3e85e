/*
 * Plays the log collector in tests: one thread accepts connections one after another, decrypts
 * what arrives and splits it into lines. The test's thread and this one share `lines`, `reads`,
 * `ending` and `connection` under `lock`, and `changed` wakes whoever waits for them. The
 * destructor has to end every wait of the thread before it can join it.
 */
#pragma once
#include <arpa/inet.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <thread>

#include "net/testing/TestCertificate.h"

namespace lumaro {

// A log collector on this machine with real encryption. It uses any free port, unless a port is given.
class TlsCollector {
 public:
  struct Manners {
    int hangsUpAfter = 0;      // closes the first connection after this many bytes; 0: never
    bool readsAtFirst = true;  // false: reads nothing until Read() is called
    bool resets = false;       // ends each connection with a reset
  };

  // A default argument `Manners()` would not compile here, because the initializers of a nested
  // class cannot be used until the outer class is complete.
  explicit TlsCollector(const std::string& folder, int port = 0) : TlsCollector(folder, port, Manners()) {}
  TlsCollector(const std::string& folder, int port, const Manners& behaviour)
      : manners(behaviour), reads(behaviour.readsAtFirst), rootsFile(folder + "/roots.pem") {
    context = SSL_CTX_new(TLS_server_method());
    MakeCertificate();
    listener = socket(AF_INET, SOCK_STREAM, 0);
    int yes = 1;
    // Allows a given port to be bound again while old connections on it are still expiring.
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    socklen_t size = sizeof address;
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 5) != 0)
      throw Error("Cannot listen");
    // For port 0 the system chooses the port, which is known only now.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    ownPort = ntohs(address.sin_port);
    // Comes last, because the thread uses the context and the listener.
    thread = std::thread([this] { Listen(); });
  }
  ~TlsCollector() {
    {
      std::lock_guard guard(lock);
      ending = true;
      // Ends a blocked SSL_read. Under the lock, Listen cannot close this descriptor at the same
      // moment.
      if (connection >= 0) shutdown(connection, SHUT_RDWR);
    }
    changed.notify_all();
    // Makes accept fail, which ends the loop in Listen.
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
    SSL_CTX_free(context);
  }

  int Port() const { return ownPort; }
  const std::string& RootsFile() const { return rootsFile; }
  void Read() {
    std::lock_guard guard(lock);
    reads = true;
    changed.notify_all();
  }
  // Waits until there are `count` complete lines, or until a time limit is over.
  std::vector<std::string> WaitForLines(std::size_t count) {
    std::unique_lock guard(lock);
    // When the time is over, the caller gets the lines so far, so its comparison fails and the
    // test does not hang.
    changed.wait_for(guard, std::chrono::seconds(60), [&] { return lines.size() >= count; });
    return lines;
  }

 private:
  void MakeCertificate() {
    const std::string keyFile = rootsFile + ".key";
    // The same file is the server's certificate and the client's list of trusted roots.
    net::WriteTestCertificate(rootsFile, keyFile);
    SSL_CTX_use_certificate_chain_file(context, rootsFile.c_str());
    SSL_CTX_use_PrivateKey_file(context, keyFile.c_str(), SSL_FILETYPE_PEM);
  }

  void Listen() {
    for (int accepted; (accepted = accept(listener, nullptr, nullptr)) >= 0;) {
      {
        std::lock_guard guard(lock);
        // The destructor may have run its shutdown before this connection was stored.
        if (ending) shutdown(accepted, SHUT_RDWR);
        connection = accepted;
      }
      SSL* ssl = SSL_new(context);
      SSL_set_fd(ssl, accepted);
      // If the client refuses the certificate, the loop goes on with the next connection.
      if (SSL_accept(ssl) == 1) ReadFrom(ssl);
      SSL_free(ssl);
      std::lock_guard guard(lock);
      const linger atOnce{.l_onoff = 1, .l_linger = 0};
      // With a linger time of 0, close sends a reset instead of a normal end.
      if (manners.resets) setsockopt(connection, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
      close(std::exchange(connection, -1));
    }
  }

  void ReadFrom(SSL* ssl) {
    {
      std::unique_lock guard(lock);
      // The handshake is already done, so the client has an open connection that nobody reads.
      changed.wait(guard, [this] { return reads || ending; });
    }
    std::string text;
    char bytes[4096];
    // Taken out of `manners`, so later connections have no limit.
    int hangsUpAfter = std::exchange(manners.hangsUpAfter, 0);
    for (int count;
         (count = SSL_read(ssl, bytes, hangsUpAfter > 0 ? std::min<int>(hangsUpAfter, sizeof bytes) : sizeof bytes)) >
         0;) {
      // Returns before the bytes are appended, so they never become part of a line.
      if (hangsUpAfter > 0 && (hangsUpAfter -= count) <= 0) return;
      text.append(bytes, count);
      std::lock_guard guard(lock);
      // After "ab\nc", "ab" is stored and "c" waits for the next read. An unfinished line is lost
      // with its connection.
      for (std::size_t end; (end = text.find('\n')) != text.npos; text.erase(0, end + 1))
        lines.push_back(text.substr(0, end));
      changed.notify_all();
    }
  }

  Manners manners;
  std::mutex lock;
  std::condition_variable changed;
  bool ending = false, reads;
  int connection = -1;
  std::vector<std::string> lines;

  std::string rootsFile;
  SSL_CTX* context = nullptr;
  int listener = -1, ownPort = 0;
  std::thread thread;
};

}  // namespace lumaro
