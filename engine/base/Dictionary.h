// A map that keeps the order of insertion and finds by hash. Every map that comes from JSON is one, because
// "the first entry" decides in many rules. A key set again keeps its place; removed and added again, it goes
// to the end.
//
// Each entry is a node of its own: references and iterators stay valid until their entry is removed. Small
// maps are searched from front to back, larger ones through buckets.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// The map owns its nodes. Each one lies in the list from `first` to `last`, which gives the order,
// and, once there are buckets, also in the chain of its bucket. append() and unlink() keep both in
// step with the count.
template <class Key, class T>
class Dictionary {
    struct Node;

    // The end is a null node, so only stepping back from it needs the dictionary.
    template <bool constant>
    class Iterator {
      public:
        using iterator_category = std::bidirectional_iterator_tag;
        using value_type = std::pair<const Key, T>;
        using difference_type = std::ptrdiff_t;
        using reference = std::conditional_t<constant, const value_type&, value_type&>;
        using pointer = std::conditional_t<constant, const value_type*, value_type*>;

        Iterator() = default;
        // Allows iterator to const_iterator, but not the way back.
        Iterator(const Iterator<false>& other)
            requires constant
            : dictionary(other.dictionary),
              node(other.node) {}
        Iterator(const Iterator&) = default;
        Iterator& operator=(const Iterator&) = default;

        reference operator*() const { return node->entry; }
        pointer operator->() const { return &node->entry; }
        Iterator& operator++() {
            node = node->next;
            return *this;
        }
        // The step is taken before the old position is returned, so erase(it++) leaves `it` on a
        // live entry.
        Iterator operator++(int) { return std::exchange(*this, Iterator(dictionary, node->next)); }
        Iterator& operator--() {
            node = node ? node->previous : dictionary->last;
            return *this;
        }
        Iterator operator--(int) {
            Iterator before = *this;
            --*this;
            return before;
        }
        bool operator==(const Iterator& other) const { return node == other.node; }

      private:
        friend Dictionary;
        friend Iterator<true>;
        Iterator(const Dictionary* dictionary, Node* node) : dictionary(dictionary), node(node) {}

        const Dictionary* dictionary = nullptr;
        Node* node = nullptr;
    };

  public:
    using key_type = Key;
    using mapped_type = T;
    using value_type = std::pair<const Key, T>;
    using size_type = size_t;
    using iterator = Iterator<false>;
    using const_iterator = Iterator<true>;
    // What keys are looked up by: texts need no std::string.
    using Look = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, const Key&>;

    Dictionary() = default;
    Dictionary(std::initializer_list<value_type> entries) {
        // Of a repeated key the last value wins at the first place: {a, 1}, {b, 2}, {a, 3} gives a
        // = 3, b = 2.
        for (const value_type& entry : entries) insert_or_assign(entry.first, entry.second);
    }
    Dictionary(const Dictionary& other) {
        // The keys of a dictionary are distinct, so no search is needed before each append.
        for (const value_type& entry : other) append(entry.first, hashOf(entry.first), entry.second);
    }
    Dictionary(Dictionary&& other) noexcept { swap(other); }
    // Taken by value, this serves copying and moving. A copy is finished before the swap, so one
    // that throws leaves this map unchanged, and assigning a map to itself works.
    Dictionary& operator=(Dictionary other) noexcept {
        swap(other);
        return *this;
    }
    ~Dictionary() { clear(); }

    void swap(Dictionary& other) noexcept {
        std::swap(first, other.first);
        std::swap(last, other.last);
        std::swap(count_, other.count_);
        buckets.swap(other.buckets);
    }

    iterator begin() { return {this, first}; }
    iterator end() { return {this, nullptr}; }
    const_iterator begin() const { return {this, first}; }
    const_iterator end() const { return {this, nullptr}; }
    auto rbegin() { return std::reverse_iterator(end()); }
    auto rend() { return std::reverse_iterator(begin()); }
    auto rbegin() const { return std::reverse_iterator(end()); }
    auto rend() const { return std::reverse_iterator(begin()); }

    size_t size() const { return count_; }
    bool empty() const { return count_ == 0; }

    iterator find(Look key) { return {this, search(key, hashOf(key))}; }
    const_iterator find(Look key) const { return {this, search(key, hashOf(key))}; }
    bool contains(Look key) const { return search(key, hashOf(key)); }
    size_t count(Look key) const { return contains(key); }

    // The value, or nullptr.
    T* get(Look key) {
        Node* node = search(key, hashOf(key));
        return node ? &node->entry.second : nullptr;
    }
    // Casting const away is fine here: get() changes nothing, and the result is const again.
    const T* get(Look key) const { return const_cast<Dictionary*>(this)->get(key); }

    T& at(Look key) {
        if (T* value = get(key)) return *value;
        throw std::out_of_range("no such key");
    }
    const T& at(Look key) const { return const_cast<Dictionary*>(this)->at(key); }

    // A missing key is added with a value-initialized T, such as 0 for int. Use get() to look
    // without adding.
    T& operator[](Look key) { return try_emplace(key).first->second; }

    template <class... Arguments>
    std::pair<iterator, bool> try_emplace(Look key, Arguments&&... arguments) {
        size_t hash = hashOf(key);
        // If the key exists, the arguments stay untouched: a value passed with std::move has not
        // been moved from.
        if (Node* node = search(key, hash)) return {{this, node}, false};
        return {{this, append(key, hash, std::forward<Arguments>(arguments)...)}, true};
    }
    template <class Value>
    std::pair<iterator, bool> emplace(Look key, Value&& value) {
        return try_emplace(key, std::forward<Value>(value));
    }
    std::pair<iterator, bool> insert(value_type entry) {
        return try_emplace(entry.first, std::move(entry.second));
    }

    template <class Value>
    std::pair<iterator, bool> insert_or_assign(Look key, Value&& value) {
        size_t hash = hashOf(key);
        if (Node* node = search(key, hash)) {
            node->entry.second = std::forward<Value>(value);
            return {{this, node}, false};
        }
        return {{this, append(key, hash, std::forward<Value>(value))}, true};
    }

    // The position must be on an entry, not at the end, since its node is read at once.
    iterator erase(const_iterator position) {
        Node* node = position.node;
        Node* next = node->next;
        unlink(node);
        delete node;
        return {this, next};
    }
    iterator erase(iterator position) { return erase(const_iterator(position)); }
    size_t erase(Look key) {
        // The key is not read after the search, so it may refer to the very entry that is removed.
        Node* node = search(key, hashOf(key));
        if (!node) return 0;
        unlink(node);
        delete node;
        return 1;
    }

    void clear() {
        // The map is already empty when the nodes are deleted, so a destructor of a value that
        // looks into it meets no half-deleted list. Without buckets it starts again as a small
        // map.
        Node* node = std::exchange(first, nullptr);
        last = nullptr;
        count_ = 0;
        buckets.clear();
        while (node) delete std::exchange(node, node->next);
    }

    // Equal when the same keys hold equal values, whatever their order.
    bool operator==(const Dictionary& other) const {
        if (count_ != other.count_) return false;
        for (const value_type& entry : *this) {
            // With equal counts and distinct keys, finding each entry of this map in the other is
            // enough.
            const T* value = other.get(entry.first);
            if (!value || !(*value == entry.second)) return false;
        }
        return true;
    }

  private:
    static constexpr size_t searchedInOrder = 8;

    // Key and value are built in place within the pair, so T need not be copyable or movable. A
    // text key becomes a std::string only here.
    struct Node {
        template <class... Arguments>
        Node(Look key, size_t hash, Arguments&&... arguments)
            : hash(hash),
              entry(std::piecewise_construct, std::forward_as_tuple(key),
                    std::forward_as_tuple(std::forward<Arguments>(arguments)...)) {}

        Node* previous = nullptr;
        Node* next = nullptr;
        Node* nextInBucket = nullptr;
        // Kept so that a search compares keys only where hashes agree, and so that growing does
        // not hash again.
        size_t hash;
        value_type entry;
    };

    // Whole numbers hash to themselves and often come in even steps: spread them over the lower bits.
    static size_t hashOf(Look key) {
        uint64_t hash = std::hash<std::remove_cvref_t<Look>>()(key) * 0x9E3779B97F4A7C15u;
        // The product's low bits depend only on the key's low bits: multiples of 32 would all fall
        // into bucket 0 of 32. Folding the upper half down separates them.
        return static_cast<size_t>(hash ^ (hash >> 32));
    }

    static bool same(const Key& a, Look b) { return std::equal_to<std::remove_cvref_t<Look>>()(a, b); }

    // The hash must come from hashOf() of the same key, or an existing entry is missed.
    Node* search(Look key, size_t hash) const {
        if (buckets.empty()) {
            for (Node* node = first; node; node = node->next)
                if (node->hash == hash && same(node->entry.first, key)) return node;
            return nullptr;
        }
        // The number of buckets is a power of two, so the mask is the remainder: hash & 31 for 32
        // of them.
        for (Node* node = buckets[hash & (buckets.size() - 1)]; node; node = node->nextInBucket)
            if (node->hash == hash && same(node->entry.first, key)) return node;
        return nullptr;
    }

    template <class... Arguments>
    Node* append(Look key, size_t hash, Arguments&&... arguments) {
        // Nothing is linked until the node is built, so a constructor that throws leaves the map
        // as it was. The caller has made sure that the key is new.
        Node* node = new Node(key, hash, std::forward<Arguments>(arguments)...);
        node->previous = last;
        (last ? last->next : first) = node;
        last = node;
        ++count_;
        // The ninth entry brings 32 buckets, the 33rd doubles them to 64. fillBuckets() walks the
        // whole list and so hangs the new node too; hanging it a second time would make its chain
        // point to itself.
        if (count_ > searchedInOrder && count_ > buckets.size())
            fillBuckets(buckets.empty() ? 4 * searchedInOrder : 2 * buckets.size());
        else if (!buckets.empty())
            hang(node);
        return node;
    }

    void fillBuckets(size_t size) {
        buckets.assign(size, nullptr);
        for (Node* node = first; node; node = node->next) hang(node);
    }

    // Goes to the front of the chain. The order within a chain does not matter, as the list alone
    // decides the order of entries.
    void hang(Node* node) {
        Node*& bucket = buckets[node->hash & (buckets.size() - 1)];
        node->nextInBucket = bucket;
        bucket = node;
    }

    void unlink(Node* node) {
        if (!buckets.empty()) {
            // `link` is the pointer that leads to the node, be it the bucket itself or a
            // neighbour's nextInBucket, so both cases are cut out alike. The node must belong to
            // this map, or the walk runs past the chain's end.
            Node** link = &buckets[node->hash & (buckets.size() - 1)];
            while (*link != node) link = &(*link)->nextInBucket;
            *link = node->nextInBucket;
        }
        (node->previous ? node->previous->next : first) = node->next;
        (node->next ? node->next->previous : last) = node->previous;
        // Buckets stay when the map shrinks; only clear() gives up searching through them.
        --count_;
    }

    Node* first = nullptr;
    Node* last = nullptr;
    size_t count_ = 0;
    std::vector<Node*> buckets;  // a power of two of them, or none while the map is small
};

}  // namespace engine
