#pragma once

#include <string>

// Tells the objects of battles apart: every object has a number of its own, also one that was copied from
// another. The numbers start at 1, so that -1 and 0 can stand for no one.
class IdentityNumber {
  public:
    IdentityNumber();
    IdentityNumber(const IdentityNumber&) : IdentityNumber() {}
    IdentityNumber& operator=(const IdentityNumber&) { return *this; }

    int Number() const { return number; }
    const std::string& Text() const { return text; }

  private:
    int number;
    std::string text;
};
