#pragma once

class SocietyContext;

/// The warriors of the upper land, from the first murmur to the end of the civil war.
struct Separatists {
    /// Their people, founded anew in Hierakonpolis if it has perished, with the goodwill that it has when it
    /// begins to turn away. Null if it cannot be founded.
    static SocietyContext* Rise();

    static int Amount();
    /// Never below 0.
    static void Add(int amount);

    /// Their regions pay their dues again.
    static void CancelTasks(bool removeWorkers);
};
