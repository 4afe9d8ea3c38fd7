#pragma once

#include <string>

// Reveals a line of speech one character at a time, for tutorials and stories. A colour tag comes whole, and
// a colour that is still open is closed in what is shown.
class Typewriter {
  public:
    void Start(const std::string& line);  // a written "\n" becomes a line break; "" types nothing

    // Once a frame. Adds at most one character or tag, and tells whether it did.
    bool Advance(float frameTime, float typingSpeed);
    // The player's tap shows the whole line. False if at most one character was missing: then it goes on.
    bool Hurry();
    void ShowAll();

    const std::string& message() const { return whole; }
    const std::string& shown() const { return visible; }
    bool IsComplete() const { return visible == whole; }
    int length() const;  // of the message, in characters

  private:
    void TypeNext();

    std::string whole, visible;
    size_t position = 0;  // in bytes
    bool isBBCode = false;
    float idleTime = 0;
};
