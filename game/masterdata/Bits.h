#pragma once

// Whether a bit of a table's flags is set; no bit of a negative number counts as set.
inline bool isBitSet(int value, int shift) {
    return (value >> (shift & 31)) % 2 == 1;
}

// The lower 32 bits of a product.
inline int wrappingProduct(int a, int b) {
    return static_cast<int>(static_cast<unsigned>(a) * static_cast<unsigned>(b));
}
