-- What the scripts of all battles can use. A replay must choose as its battle did: walk tables with ipairs, do nothing
-- with a unit's hash but compare it, and read no clock.

ALLIES, ENEMIES = 0, 1

-- What a quest's script may answer in place of a skill.
OWN_CHOICE, DO_NOTHING, SHOW_HINT = -1, 69997, 69998
ANY_TARGET = -1

function InitRandomSeed(seed)
  math.randomseed(seed)
end

-- The living unit with that hash, or nil.
function FindMember(hash)
  for _, candidate in ipairs(members) do
    if candidate.hash == hash then return candidate end
  end
end
