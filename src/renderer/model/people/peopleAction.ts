/** What the register of people is asked leave for. */
export type PeopleAction = 'add' | 'change' | 'forget' | 'leave' | 'merge' | 'policy' | 'remove'
