#include "net/transport/FrameStream.h"

#include <asio/executor_work_guard.hpp>
#include <asio/read.hpp>
#include <asio/write.hpp>
#include <thread>

#include "net/transport/Frames.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::net {

asio::io_context& SocketThread() {
  static struct Running {
    // First, so that at the program's end the TLS library outlives the last socket.
    const int tlsReady = OPENSSL_init_ssl(0, nullptr);
    asio::io_context context;
    asio::executor_work_guard<asio::io_context::executor_type> staysWhenIdle{context.get_executor()};
    std::thread thread{[this] { context.run(); }};
    ~Running() {
      context.stop();
      thread.join();
    }
  } running;
  return running.context;
}

FrameStream::FrameStream(std::shared_ptr<asio::ssl::context> tlsContext) : context(std::move(tlsContext)) {
  if (context) tls.emplace(socket, *context);
}

void FrameStream::Open(asio::ssl::stream_base::handshake_type side) {
  asio::error_code ignored;
  socket.set_option(asio::ip::tcp::no_delay(true), ignored);  // a frame is written whole: nothing is gained by waiting
  auto opened = [this, self = shared_from_this()](const asio::error_code& error) {
    if (error || closed) return Close(error.message());
    OnOpened();
    ReadLength();
  };
  if (tls) tls->async_handshake(side, opened);
  else opened({});
}

// ---- Reading

void FrameStream::Read(std::size_t count, void (FrameStream::*then)()) {
  incoming.resize(count);
  auto arrived = [this, self = shared_from_this(), then](const asio::error_code& error, std::size_t) {
    const bool hungUp = error == asio::error::eof || error == asio::ssl::error::stream_truncated;
    if (error || closed) return Close(hungUp ? "Stream has disconnected" : error.message());
    OnBytesArrived();
    (this->*then)();
  };
  if (tls) asio::async_read(*tls, asio::buffer(incoming), arrived);
  else asio::async_read(socket, asio::buffer(incoming), arrived);
}

void FrameStream::ReadLength() { Read(FRAME_LENGTH_SIZE, &FrameStream::ReadBody); }

void FrameStream::ReadBody() {
  const std::int32_t length = NetworkUtils::byteArrayToInt(incoming);
  if (length < 0 || length > kLargestFrame) return Close(Concat("A frame of ", length, " bytes was announced"));
  Read(length, &FrameStream::TakeBody);
}

void FrameStream::TakeBody() {
  OnFrame(std::exchange(incoming, {}));
  ReadLength();
}

// ---- Writing

void FrameStream::Write(Bytes bytes) {
  if (closed || closeWhenWritten) return;
  outgoing.push_back(std::move(bytes));
  if (outgoing.size() == 1) WriteFirst();
}

void FrameStream::WriteFirst() {
  auto written = [this, self = shared_from_this()](const asio::error_code& error, std::size_t) {
    if (error || closed) return Close(error.message());
    outgoing.pop_front();
    if (!outgoing.empty()) WriteFirst();
    else if (closeWhenWritten) Close();
  };
  if (tls) asio::async_write(*tls, asio::buffer(outgoing.front()), written);
  else asio::async_write(socket, asio::buffer(outgoing.front()), written);
}

void FrameStream::CloseWhenWritten() {
  closeWhenWritten = true;
  if (outgoing.empty()) Close();
}

void FrameStream::Close(const std::string& reason) {
  if (std::exchange(closed, true)) return;
  asio::error_code ignored;
  socket.close(ignored);
  OnClosed(reason);
}

}  // namespace lumaro::net
